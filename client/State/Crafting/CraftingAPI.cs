/*
 * Sends the workshop's requests and hands the outcome to one of two callbacks. Recipes are asked
 * for under the general address, all else under the hero's. A craft is started with a recipe's id
 * but finished with the id of the craft itself, which GetCraftingItems delivers. Where an answer
 * is turned into objects, that happens inside Run, before onSuccess gets them.
 */
using Crafting;
using QMNet.Packets.Hero;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The workshop: makes things and breaks them down. What comes of it is pushed.</summary>
public static class CraftingAPI
{
    public static void RequestRecipes(Action<Recipe[]> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Http($"outfit/recipes")).Run(answer => answer.Items("recipes").Select(r => new Recipe(r)).ToArray(), onSuccess, onError);

    /// <summary>
    /// The answer's text is dropped, so the caller learns only that the order succeeded.
    /// </summary>
    public static void Craft(string recipeId, Action onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft"), new Craft(recipeId)).Run(_ => onSuccess(), onError);

    /// <summary>For crystals, without a workbench and without waiting.</summary>
    public static void FastCraft(string recipeId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft/fast"), new Craft(recipeId)).Run(onSuccess, onError);

    public static void FinishCraft(string craftId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft/finish"), new FinishCraft(craftId)).Run(onSuccess, onError);

    /// <summary>For crystals, before its time.</summary>
    public static void FastFinishCraft(string craftId, Action<string> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft/fast-finish"), new FinishCraft(craftId)).Run(onSuccess, onError);

    /// <summary>
    /// CraftingState turns the time left into a finish time on the run's clock while the answer is
    /// read: 90500 ms left become 90 whole seconds from that moment.
    /// </summary>
    public static void GetCraftingItems(Action<CraftingState[]> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Hero($"craft/state"))
            .Run(answer => answer.Items("states").Select(state => new CraftingState(state)).ToArray(), onSuccess, onError);

    /// <summary>
    /// Asks by the item's template, level, quality and price, not by its id, and orders nothing.
    /// The answer holds one total and a plain list of resource ids, so it does not tell how the
    /// total is shared out.
    /// </summary>
    public static void RequestDisassembleForesight(Equipment item, Action<DisassembleForesight> onSuccess, Action<string> onError) =>
        WebRequest.Get(ServerUrl.Hero(
            $"craft/disassemble?tagId={item.TemplateId}&thingLevel={item.Level}&thingQuality={item.quality}&thingPrice={item.Price.value}"))
            .Run(answer => new DisassembleForesight(answer.Int("resCount"), [.. answer.Items("resources").Select(id => id.Text())]), onSuccess, onError);

    /// <summary>
    /// Posts the id of the thing itself to the path that the forecast reads from. Here the answer
    /// gives amounts per resource, both added and lost.
    /// </summary>
    public static void ReuqestDisassemble(string thingId, Action<DisassembleResult> onSuccess, Action<string> onError) =>
        WebRequest.Post(ServerUrl.Hero($"craft/disassemble"), new ThingRequest(thingId)).Run(
            answer => new DisassembleResult([.. answer.Items("resources").Select(r => new ResourceResult(r.Text("id"), r.Int("add"), r.Int("lost")))]),
            onSuccess, onError);
}
