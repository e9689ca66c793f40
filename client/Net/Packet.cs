using System.Text;
using System.Text.Json.Nodes;

namespace QMNet;

/// <summary>A message to the server: a JSON object built field by field, on a connection with its name first.</summary>
public class Packet
{
    private readonly JsonObject _data = [];

    /// <summary>The body of a request.</summary>
    public Packet() { }

    /// <summary>A message of this name on a connection.</summary>
    public Packet(string name) => AddField("$type", name);

    public string json => PacketText.Write(_data);
    public byte[] bytes => Encoding.UTF8.GetBytes(json);

    public Packet AddField(string fieldName, JsonNode? node)
    {
        _data[fieldName] = node;
        return this;
    }
}
