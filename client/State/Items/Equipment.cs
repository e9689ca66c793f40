using System.Text.Json.Nodes;
using Containers;
using Crafting;
using QMNet;
using QMResources;
using QMSkills;

/// <summary>
/// Whatever lies in a cell of an item grid: a thing to carry and wear, a stack of a resource among things, or the place
/// of a craft that still runs.
/// </summary>
public sealed class Equipment(string id, Equipment.Slot slot, string nameId, PictureKey image, long lvl, int craftCount = 0, int quality = 0)
{
    /// <summary>Where a thing is worn. The numbers are bits, so that screens can join several.</summary>
    public enum Slot
    {
        None = 0, Head = 1, Neck = 2, Accessory = 4, RightHand = 8, LeftHand = 16, Torso = 32, Legs = 64, Back = 128,
        /// <summary>Nowhere: resources, and things that cannot be worn.</summary>
        Bag = 256,
    }

    /// <summary>What kind of thing this is; the modifier is a word more in its name.</summary>
    public readonly record struct Template(PictureKey Image, string id, string modifier = "")
    {
        public string Base => GetTagName(id);
        public string Tag => I18N.Instance.GetServerOrClientString($"tag.{modifier}");
        public string Name => $"{Base} {Tag}";
    }

    public string Id { get; private set; } = id;
    /// <summary>The id it had before the server gave it this one.</summary>
    public string? ParentId { get; private set; }
    public Slot slot { get; } = slot;
    public Template template { get; private init; } = new(image, nameId);
    public string TemplateId => template.id;
    /// <summary>Of a resource stack, the amount.</summary>
    public long Level { get; } = lvl;
    public int quality { get; } = quality;
    public ResourceValueTuple Price { get; init; }
    /// <summary>How often it was enhanced.</summary>
    public int CraftCount { get; private set; } = craftCount;
    public int Durability { get; init; }
    public int Fatigue { get; private set; }
    public int Endurance => Durability - Fatigue;
    public bool IsBroken { get; init; }
    public bool IsEquipped { get; set; }
    /// <summary>What it adds to the hero's skills.</summary>
    public Dictionary<string, int> Improvements { get; init; } = [];

    public static Equipment ParseFromJson(JsonNode? thing, IStuffFactory stuffFactory)
    {
        var (tag, level) = (thing.Text("tagId"), thing.Long("level"));
        // The server's numbers of pictures need not be ours.
        var image = thing.Text("imageId") == "" || stuffFactory.KnowsThing(tag)
            ? stuffFactory.GetThingSprite(GetSpriteId(tag, level))
            : stuffFactory.GetSprite(thing.Int("imageId"));
        var improvements = new Dictionary<string, int>();
        foreach (var one in thing.Items("improvements"))
            improvements[one.Text("skill")] = improvements.GetValueOrDefault(one.Text("skill")) + one.Int("value");
        return new(thing.Text("id"), GetSlotByName(thing.Text("slotId")), tag, image, level, thing.Child("enhancement").Int("count"), thing.Int("quality"))
        {
            template = new(image, tag, thing.Text("modifierId")),
            Price = new(thing.Child("price").Text("resourceId"), thing.Child("price").Long("count")),
            Durability = thing.Child("endurance").Int("durability"),
            Fatigue = thing.Child("endurance").Int("fatigue"),
            IsBroken = thing.Child("enhancement").Bool("isBroken"),
            Improvements = improvements,
        };
    }

    public static Equipment ParseResourceJson(JsonNode? stack, IStuffFactory stuffFactory) =>
        Stack(stack.Text("id"), stack.Long("count"), stuffFactory.GetCurrency(stack.Text("id")));

    public static Equipment FromTemplateId(string templateId, IStuffFactory stuffFactory) =>
        Stack(templateId, -1, stuffFactory.GetSprite(templateId) is { Name: not null } image ? image : stuffFactory.GetThingSprite(templateId));

    public static Equipment CreateFromCraft(CraftingState craft, IStuffFactory stuffFactory) =>
        new(craft.CraftId, Slot.None, craft.TagId, stuffFactory.GetThingSprite(GetSpriteId(craft.TagId, craft.Level)), craft.Level);

    /// <summary>Fills a cell whose thing is not known yet.</summary>
    public static Equipment CreateStub() => new("", Slot.Neck, "", PictureKey.None, 1, quality: 1);

    public void UpdateFatigue(JsonNode? json)
    {
        Reissue(json.Text("thingId"), json);
        Fatigue = json.Int("value");
    }

    /// <returns>By how much the count of enhancements has changed.</returns>
    public int Upgrade(JsonNode? json)
    {
        Reissue(json.Text("id"), json);
        var earlier = CraftCount;
        CraftCount = json.Child("enhancement").Int("count");
        foreach (var one in json.Items("improvements")) Improvements[one.Text("skill")] = one.Int("value");
        return CraftCount - earlier;
    }

    public static string GetSpriteId(string tagId, long level) => $"{tagId}-{level}";
    /// <summary>Something that the texts have no name for yet is called so.</summary>
    public static string GetTagName(string tagId) =>
        tagId == "" ? "" : I18N.Instance.GetServerOrClientString($"stuff.{tagId}.name") is { Length: > 0 } name ? name : Say("stuff.none.name");
    /// <summary>The word that goes with so many of a resource. Only the last two digits decide it.</summary>
    public static string GetCountedName(string tagId, long count) =>
        I18N.Instance.GetCase((int)Math.Abs(count % 100), $"value.{tagId}") is { Length: > 0 } name ? name : GetTagName(tagId);
    public static string GetName(string tagId, string modifier) => new Template(PictureKey.None, tagId, modifier).Name;
    public static string GetSlotName(Slot slot) => Say($"stuffslot.{slot}");

    /// <summary>The text of its tooltip.</summary>
    public static string GetInfo(Equipment item)
    {
        if (item.slot == Slot.Bag) return Say("tooltip.thing.short-format").Fill(item.template.Name);
        var improvements = item.Improvements.Select(i => $"{SkillsManager.GetSkillSprite(i.Key)}{SkillsManager.GetSkillName(i.Key)} {i.Value}\n");
        return Say("tooltip.thing.format").Fill(item.template.Name, GetSlotName(item.slot), string.Concat(improvements));
    }

    public static Slot GetSlotByName(string? name) => name switch
    {
        "head" => Slot.Head,
        "neck" => Slot.Neck,
        "accessory" => Slot.Accessory,
        "handRight" => Slot.RightHand,
        "handLeft" => Slot.LeftHand,
        "torso" => Slot.Torso,
        "leg" => Slot.Legs,
        "back" => Slot.Back,
        _ => Slot.Bag,
    };

    private static Equipment Stack(string id, long amount, PictureKey image) => new(id, Slot.Bag, id, image, amount);

    private void Reissue(string id, JsonNode? json) => (Id, ParentId) = (id, json.Text("parentId"));
}
