/*
 * Sends the requests for enhancing a thing and turns the offer for the next blow into an
 * EnhancementInfo. The two enhancing calls differ only in their address and hand the answer on as
 * unparsed text.
 */
using System.Text.Json.Nodes;
using Crafting;
using QMNet.Packets.Hero;
using QMResources;
using Utils.WebRequest;

namespace QMNet;

/// <summary>Makes a thing better, or fails to.</summary>
public static class EnhanceAPI
{
    public static void RequestEnhance(string thingId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"enhance"), new ThingRequest(thingId)).Run(onSuccess, onError);

    public static void RequestCrystalEnhance(string thingId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"enhance-crystal"), new ThingRequest(thingId)).Run(onSuccess, onError);

    /// <summary>
    /// Asks by the thing's properties and not by its id, so the caller must pass the present
    /// enhancement count and ask again after each blow.
    /// </summary>
    public static void RequestEnhanceInfo(
        string modifierId, int thingLevel, int thingQuality, int thingEnhanceCount, Action<EnhancementInfo> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Http($"outfit/enhance/info?level={thingLevel}&quality={thingQuality}&enhancement={thingEnhanceCount}&modifierId={modifierId}"))
            .Run(ParseInfo, onSuccess, onError);

    private static EnhancementInfo ParseInfo(JsonNode answer)
    {
        var improvements = new Dictionary<string, int>();
        // Assigned by key, so if a skill comes twice the later value stands and nothing is thrown.
        foreach (var one in answer.Items("improvements")) improvements[one.Text("skill")] = one.Int("value");
        var price = answer.Child("price");
        return new(improvements, answer.Float("chance"), price.Int("goldFee"),
            [.. price.Items("resources").Select(r => new ResourceValueTuple(r.Text("resourceId"), r.Int("count")))],
            answer.Float("crystalChance"), price.Int("crystals"));
    }
}
