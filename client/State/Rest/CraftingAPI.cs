/*
 * Sends the hero's crafting, disassembling and enhancing orders to the server and turns answers
 * into objects where callers need them. Each method builds one request and returns at once; its
 * result comes later through onSuccess or onError. Nothing is stored here, so a caller that needs
 * the new state of a storage or craft has to get it elsewhere. Orders are POSTs, questions are
 * GETs, and a forecast shares its address with the order it foretells.
 */
using System.Text.Json.Nodes;
using Crafting;
using QMNet.Packets.Hero;
using QMResources;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The workshop: makes things and breaks them down. What comes of it is pushed.</summary>
public static class CraftingAPI
{
    public static void RequestRecipes(Action<Recipe[]> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Http($"outfit/recipes")).Run(answer => answer.Items("recipes").Select(r => new Recipe(r)).ToArray(), onSuccess, onError);

    /// <summary>
    /// Success only means that the order was accepted: the answer's body is discarded, so the
    /// craft's id and finish time can't be had from this callback.
    /// </summary>
    public static void Craft(string recipeId, Action onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft"), new Craft(recipeId)).Run(_ => onSuccess(), onError);

    /// <summary>
    /// Takes the id of a running craft, not that of a recipe. The answer is passed on as unparsed
    /// text.
    /// </summary>
    public static void FinishCraft(string craftId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft/finish"), new FinishCraft(craftId)).Run(onSuccess, onError);

    /// <summary>For crystals, before its time.</summary>
    public static void FastFinishCraft(string craftId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft/fast-finish"), new FinishCraft(craftId)).Run(onSuccess, onError);

    /// <summary>
    /// The states are all built before onSuccess runs, so the caller gets a finished array, which
    /// is empty when the answer lists none.
    /// </summary>
    public static void GetCraftingItems(Action<CraftingState[]> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Hero($"craft/state"))
            .Run(answer => answer.Items("states").Select(state => new CraftingState(state)).ToArray(), onSuccess, onError);

    /// <summary>
    /// Describes the item by template, level, quality and price instead of by its own id, so the
    /// forecast is for any thing with those values. It yields a count and the bare ids of
    /// resources, without an amount for each. As a GET it only asks; the POST to the same address
    /// carries the disassembling out.
    /// </summary>
    public static void RequestDisassembleForesight(Equipment item, Action<DisassembleForesight> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Hero(
            $"craft/disassemble?tagId={item.TemplateId}&thingLevel={item.Level}&thingQuality={item.quality}&thingPrice={item.Price.value}"))
            .Run(answer => new DisassembleForesight(answer.Int("resCount"), [.. answer.Items("resources").Select(id => id.Text())]), onSuccess, onError);

    /// <summary>
    /// Unlike the forecast, this names one particular thing by its id. Each resource in the result
    /// comes with what was added and what was lost.
    /// </summary>
    public static void ReuqestDisassemble(string thingId, Action<DisassembleResult> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft/disassemble"), new ThingRequest(thingId)).Run(
            answer => new DisassembleResult([.. answer.Items("resources").Select(r => new ResourceResult(r.Text("id"), r.Int("add"), r.Int("lost")))]),
            onSuccess, onError);
}

/// <summary>Makes a thing better, or fails to.</summary>
public static class EnhanceAPI
{
    public static void RequestEnhance(string thingId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"enhance"), new ThingRequest(thingId)).Run(onSuccess, onError);

    public static void RequestCrystalEnhance(string thingId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"enhance-crystal"), new ThingRequest(thingId)).Run(onSuccess, onError);

    /// <summary>
    /// Asks by the thing's values, not its id, and through the general address instead of the
    /// hero's. A thing of level 10, quality 2 and 3 enhancements gives
    /// level=10&amp;quality=2&amp;enhancement=3.
    /// </summary>
    public static void RequestEnhanceInfo(
        string modifierId, int thingLevel, int thingQuality, int thingEnhanceCount, Action<EnhancementInfo> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Http($"outfit/enhance/info?level={thingLevel}&quality={thingQuality}&enhancement={thingEnhanceCount}&modifierId={modifierId}"))
            .Run(ParseInfo, onSuccess, onError);

    private static EnhancementInfo ParseInfo(JsonNode answer)
    {
        var improvements = new Dictionary<string, int>();
        // Assigning by key lets a skill that is listed twice keep its last value, where Add would
        // throw.
        foreach (var one in answer.Items("improvements")) improvements[one.Text("skill")] = one.Int("value");
        var price = answer.Child("price");
        // Both chances lie at the top of the answer, but the gold fee, the resources and the
        // crystals lie under price. The order of arguments matters, since the two chances are both
        // floats and would swap unnoticed.
        return new(improvements, answer.Float("chance"), price.Int("goldFee"),
            [.. price.Items("resources").Select(r => new ResourceValueTuple(r.Text("resourceId"), r.Int("count")))],
            answer.Float("crystalChance"), price.Int("crystals"));
    }
}
