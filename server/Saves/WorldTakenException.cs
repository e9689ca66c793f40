namespace Practice.Saves;

/// <summary>Another server keeps the same file.</summary>
public sealed class WorldTakenException(string message, Exception inner) : IOException(message, inner);
