using System.Text;
using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>Writes JSON as the server expects it.</summary>
public static class PacketText
{
    public static string Write(JsonNode? node) => throw new NotImplementedException();
}
