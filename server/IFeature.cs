using Practice.Doors;

namespace Practice;

/// <summary>One thing the server can do. Every class that implements this is found and opened when the server starts.</summary>
internal interface IFeature
{
    void Open(Entrance entrance);
}
