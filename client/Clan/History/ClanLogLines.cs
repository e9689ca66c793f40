/*
 * Maps the name of each clan message to a function that makes its log line and kind. ClanLogData
 * looks up a message's "$type" here, and ClanLogController subscribes to the same keys, so one new
 * entry serves both the stored log and pushed events. A message without an entry leaves no line.
 * The helpers below read the fields and choose the wording by language and direction.
 */
using System.Text.Json.Nodes;
using Engine.Widgets;
using QMNet;

namespace UI.Clans;

/// <summary>How each message about a clan is told in one line. The server stores them as it has pushed them.</summary>
internal static class ClanLogLines
{
    /// <summary>
    /// The kind in each result decides the line's ink and filter. The texts are made when a message
    /// is read, so they are in the language of that moment.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<JsonNode?, (LogType Type, string Text)>> All = new Dictionary<string, Func<JsonNode?, (LogType, string)>>
    {
        // Both names lead to the same line, as the two messages are read by the same fields.
        ["ClanEvents.ThingMovedFromEliteToRegularStorageEx"] = ShareThing,
        ["ClanEvents.ThingMovedFromEliteToRegularStorage"] = ShareThing,
        ["ClanEvents.ResourcesMovedFromEliteToRegularStorage"] = e => OfResources(e, () => Say("clan.log.res-share").Fill(Hero(e), Resources(e))),
        ["ClanEvents.ResourcesUpdated.v1"] = e =>
            OfResources(e, () => Say(IsPut(e) ? "clan.log.res" : "clan.log.restake").Fill(Resources(e), Storage(e, IsPut(e)))),
        ["ClanEvents.ResourcesUpdatedEx"] = e =>
            OfResources(e, () => Say(IsPut(e) ? "clan.log.resex" : "clan.log.resextake").Fill(Hero(e), Resources(e), Storage(e, IsPut(e)))),
        ["ClanEvents.ThingRemovedEx"] = e => (LogType.Storage, Say("clan.log.thingtake").Fill(Hero(e), Thing(e), Storage(e, false))),
        ["ClanEvents.ThingAddedEnriched"] = e => (LogType.Storage, Say("clan.log.thing").Fill(Thing(e), Storage(e, true))),
        ["ClanEvents.ThingAddedExEnriched"] = e => (LogType.Storage, Say("clan.log.thingput").Fill(Hero(e), Thing(e), Storage(e, true))),
        ["ClanEvents.ThingsAdded"] = e => OfThings(e, thing => Say("clan.log.thing").Fill(thing, Storage(e, true))),
        ["ClanEvents.ThingsAddedEx"] = e => OfThings(e, thing => Say("clan.log.thingput").Fill(Hero(e), thing, Storage(e, true))),
        ["CityEvents.ResourcesUpdated"] = e => OfResources(e, () => TellCity(e)),
        ["ClanEvents.RequestAddedLog"] = e => (LogType.Heroes, Say("clan.log.request").Fill(Hero(e))),
        ["ClanEvents.RequestAcceptedEx"] = e =>
            (LogType.Heroes, e.Text("actorUserId") == "" ? Say("clan.log.auto-join").Fill(Hero(e)) : Say("clan.log.accept").Fill(Actor(e), Hero(e))),
        ["ClanEvents.RequestRejectedEx"] = e => (LogType.Heroes, IsOwnDoing(e) ? Say("clan.log.cancel").Fill(Hero(e)) : Say("clan.log.reject").Fill(Actor(e), Hero(e))),
        ["ClanEvents.MemberRemovedEx"] = e => (LogType.Heroes, IsOwnDoing(e) ? Say("clan.log.leave").Fill(Hero(e)) : Say("clan.log.kick").Fill(Actor(e), Hero(e))),
        ["ClanEvents.MemberUpdatedEx"] = e =>
            (LogType.Heroes, Say("clan.log.modify").Fill(Actor(e), Hero(e), I18N.Instance.GetServerOrClientString($"clan.item.role.{e.Text("roleId")}"))),
        ["ClanEvents.SiegeUpdated"] = e =>
            (LogType.Siege, Say("clan.log.siege").Fill(City(e.Child("cityId")), TimeUtils.PrettyPrint(TimeUtils.FromUnixToLocal(e.Long("startTime"))))),
        ["ClanEvents.IsAutoAcceptUpdated"] = e => (LogType.Others, (e.Bool("value") ? Say("clan.log.autoaccept.true") : Say("clan.log.autoaccept.false")).Fill(Hero(e))),
    };

    /// <summary>
    /// Names no storage, since sharing has only one direction.
    /// </summary>
    private static (LogType, string) ShareThing(JsonNode? e) => (LogType.Storage, Say("clan.log.thing-share").Fill(Hero(e), Thing(e)));

    /// <summary>Of several things only the first is named.</summary>
    private static (LogType, string) OfThings(JsonNode? e, Func<string, string> tell) => e.Items("things") is [var first, ..]
        ? (LogType.Storage, tell(Name(first.Text("tagId"), first.Text("modifierId"))))
        : (LogType.None, Say("clan.log.no-things"));

    /// <summary>
    /// The text comes as a function so that it is made only when there is a resource: IsPut and
    /// TellCity read the first entry and would fail on an empty list.
    /// </summary>
    private static (LogType, string) OfResources(JsonNode? e, Func<string> tell) => e.Items("resources") is []
        ? (LogType.None, Say("clan.log.no-resources"))
        : (LogType.Storage, tell());

    /// <summary>
    /// Needs at least one resource, which OfResources has made sure of. A reward line lists all
    /// resources; the others tell only of the first.
    /// </summary>
    private static string TellCity(JsonNode? e)
    {
        // Here the hero's name is a fixed mark for a reward of the city, not a person, so the line
        // names no hero.
        if (e.Text("heroName") == "city-reward") return Say("clan.log.resource-city-reward").Fill(City(e), Resources(e));
        var (first, type) = (e.Items("resources")[0], StorageType(e));
        var (id, count) = (first.Text("id"), first.Long("count"));
        // The sign chooses the line: 30 was stored, -30 was taken, and 0 counts as stored.
        // Storing, and English in both directions, use case 1 of the storage's name; taking in
        // another language uses the form that Storage gives for "out of".
        var (line, storage) = count >= 0 ? ("clan.log.resource-stored-in-city", I18N.Instance.GetCase(1, $"clan.{type}"))
            : ("clan.log.resource-taken-from-city", QmCultureInfo.CurrentLanguage == "en" ? I18N.Instance.GetCase(1, $"clan.{type}") : Storage(e, false));
        // The order of the values must match the places in the translated texts, and both lines
        // get the same five.
        return Say(line).Fill(Hero(e), Amount(count), Equipment.GetCountedName(id, count), storage, City(e));
    }

    /// <summary>
    /// Names are escaped because the line is shown in a RichLabel, where a name could otherwise be
    /// read as markup.
    /// </summary>
    private static string Hero(JsonNode? e) => Markup.Escape(e.Text("heroName"));
    private static string Actor(JsonNode? e) => Markup.Escape(e.Text("actorHeroName"));
    /// <summary>
    /// A message about one thing keeps its ids in these fields; entries of a "things" list use
    /// tagId and modifierId instead, which OfThings reads.
    /// </summary>
    private static string Thing(JsonNode? e) => Name(e.Text("thingTemplateId"), e.Text("thingModifierId"));
    /// <summary>A thing without a modifier leaves a space behind its name.</summary>
    private static string Name(string template, string modifier) => Equipment.GetName(template, modifier).TrimEnd();
    /// <summary>
    /// Takes whatever node holds locationId and cityId: the message itself for city events, its
    /// "cityId" child for a siege. Location 3 and city 7 give the key "teleport.name.3/7".
    /// </summary>
    private static string City(JsonNode? place) => I18N.Instance.GetServerOrClientString($"teleport.name.{place.Text("locationId")}/{place.Text("cityId")}");
    private static string Resources(JsonNode? e) => string.Join(", ", e.Items("resources").Select(Resource));
    /// <summary>
    /// The amount is shown without its sign, as the wording already tells the direction: -30 reads
    /// as 30.
    /// </summary>
    private static string Resource(JsonNode? e) => $"{Amount(e.Long("count"))} {Equipment.GetCountedName(e.Text("id"), e.Long("count"))}";
    private static string Amount(long count) => ResourceHolderFormat.PriceFormat(count < 0 ? -count : count);

    /// <summary>The first resource decides for all.</summary>
    private static bool IsPut(JsonNode? e) => e.Items("resources")[0].Long("count") > 0;

    /// <summary>"Into the storage" and "out of the storage" differ in Russian.</summary>
    private static string Storage(JsonNode? e, bool isPut) =>
        I18N.Instance.GetCase(isPut || QmCultureInfo.CurrentLanguage == "en" ? 1 : 2, $"clan.log.reward.{StorageType(e)}");

    /// <summary>
    /// Every type but the elite storage is told as "storage", so the text keys built from this have
    /// just two endings.
    /// </summary>
    private static string StorageType(JsonNode? e) => e.Text("storageType") == nameof(ClanStorageType.eliteStorage) ? "eliteStorage" : "storage";

    /// <summary>Nobody was sent away or turned down: the hero left, or took its request back.</summary>
    private static bool IsOwnDoing(JsonNode? e) => e.Text("actorUserId") is var actor && (actor == "" || actor == e.Text("userId"));
}
