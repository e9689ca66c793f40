/*
 * Pins down the exact text of outgoing messages, since the server's reader depends on it.
 * PacketText.Write decides whether a text goes out bare or quoted, and Packet builds whole
 * messages from fields.
 */
using System.Text.Json.Nodes;
using QMNet;

namespace Tests.Net;

public class PacketTextTests
{
    [Theory]
    [InlineData("troop", "\"troop\"")]
    [InlineData("", "\"\"")]
    [InlineData("12", "12")]
    [InlineData("0", "0")]
    [InlineData("1.5", "1.5")]
    [InlineData("1.2.3", "\"1.2.3\"")]
    [InlineData("-1", "\"-1\"")]
    [InlineData("true", "true")]
    [InlineData("True", "\"True\"")]
    // What players type must never break the message for the server's reader.
    [InlineData(".", "\".\"")]
    [InlineData("5.", "\"5.\"")]
    [InlineData(".5", "\".5\"")]
    [InlineData("007", "\"007\"")]
    [InlineData("5\n", "\"5\\n\"")]
    [InlineData("٣", "\"٣\"")]
    [InlineData("a\"b\\c\u0001\tЖ/é", "\"a\\\"b\\\\c\\u0001\\tЖ/é\"")]
    public void A_text_goes_out_bare_or_quoted(string value, string expected)
    {
        // Bare are only "true" and unsigned numbers in ASCII digits, without leading zeros and
        // with digits on both sides of the point.
        Assert.Equal(expected, PacketText.Write(value));
        // Throws if the expected text is itself no valid JSON.
        JsonNode.Parse(expected);
    }

    [Fact]
    public void A_message_has_its_exact_text()
    {
        var packet = new Packet("Some.Message").AddField("id", "knight").AddField("cell", 12).AddField("left", -3L)
            .AddField("safe", false).AddField("cells", new JsonArray(5, 6)).AddField("none", new JsonArray()).AddField("id", "mage");
        // The second "id" replaces the value but keeps the first one's place.
        Assert.Equal("""{"$type":"Some.Message","id":"mage","cell":12,"left":"-3","safe":false,"cells":[5, 6 ],"none":[ ]}""", packet.json);
        Assert.Equal("{}", new Packet().json);
    }
}
