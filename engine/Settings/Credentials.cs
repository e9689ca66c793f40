using System.Security.Cryptography;

namespace Engine.Settings;

/// <summary>
/// Stored settings that open an account: only the user who runs the program can read them. A guest's account exists
/// nowhere else, so a second copy stands by in case the first is damaged.
/// </summary>
public sealed class Credentials(string path) : StoredSettings(path)
{
    private string Spare => Path + ".copy";
    protected override string Source => File.Exists(Path) ? Path : Spare;

    protected override byte[]? Read() => WholeFile.Read(Path) is { } content ? Open(content) : ReadSpare();
    protected override byte[]? ReadSpare() => WholeFile.Read(Spare) is { } content ? Open(content) : null;

    protected override void Write(byte[] content)
    {
        var closed = OperatingSystem.IsWindows() ? ProtectedData.Protect(content, null, DataProtectionScope.CurrentUser) : content;
        WholeFile.Write(Path, closed, ownerOnly: true);
        WholeFile.Write(Spare, closed, ownerOnly: true);
    }

    private static byte[] Open(byte[] content)
    {
        if (!OperatingSystem.IsWindows()) return content;
        try { return ProtectedData.Unprotect(content, null, DataProtectionScope.CurrentUser); }
        catch (CryptographicException) { return []; } // damaged, or another user's
    }
}
