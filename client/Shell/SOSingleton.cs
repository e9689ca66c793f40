/// <summary>A body of data of which the project has one; made when first asked for.</summary>
public abstract class SOSingleton<T> where T : SOSingleton<T>
{
    public static T Instance => Project.Get<T>();
}
