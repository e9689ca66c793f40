namespace Practice.Doors;

/// <summary>An answer the player can read: the client words it by the code, or shows the message where it has no words.</summary>
internal class Refusal(string code, string message, int status = 400, params object[] args) : Exception(message)
{
    public int Status => status;

    /// <summary>Names how the client must word the arguments, such as resource names.</summary>
    public string Kind { get; init; } = "Exception.Common";

    public virtual string Body => Json.Text(Kind, new { code, message = Message, args });
}
