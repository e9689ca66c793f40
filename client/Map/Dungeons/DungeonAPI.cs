/*
 * Asks the server for dungeons and sends the hero's wish to open or join one. The two list
 * requests turn JSON into records through shared readers, so a route looks the same whether it is
 * personal or not. The three ways in differ in verb, address and packet, but all end in Enter,
 * which reports success or failure to the caller. Nothing is cached: each list is read anew from
 * its answer.
 */
using System.Text.Json.Nodes;
using QMNet.Packets.Dungeon;
using QMResources;
using Utils.WebRequest;

namespace QMNet
{
    /// <summary>
    /// The count comes from the field "current", the capacity from "capacity"; a place is free
    /// while count is below capacity.
    /// </summary>
    public readonly record struct DungeonHeroesInfo(int count, int capacity);

    /// <summary>An open dungeon that heroes can join.</summary>
    public sealed record DungeonInfo(
        string id, string locationId, string sceneId, int timeout, byte tier, bool isAvailable, int level, int maxLevel, DungeonHeroesInfo heroesInfo);

    /// <summary>A dungeon that a hero can open.</summary>
    public sealed record DungeonRouteInfo(
        string id, string locationId, string sceneId, int capacity, bool isAvailable, int lvl, int maxLevel, byte tier, ResourceValueTuple priceInfo);

    /// <summary>Lists dungeons and lets the hero in.</summary>
    public static class DungeonAPI
    {
        /// <summary>
        /// Called with true on success, and with false only after the error callback has run.
        /// </summary>
        public delegate void DungeonHandler(bool entered);

        /// <summary>
        /// One answer carries both lists. They travel as one tuple through the reading step and are
        /// split again for onSuccess.
        /// </summary>
        public static void RequestDungeons(Action<IReadOnlyList<DungeonInfo>, IReadOnlyList<DungeonRouteInfo>> onSuccess, Action<string> OnFail) =>
            WebRequest.Get(ServerUrl.Hero($"dungeons")).Run(
                answer => (Open: answer.Items("destinations").Select(ReadDungeon).ToArray(), Routes: ReadRoutes(answer)),
                dungeons => onSuccess(dungeons.Open, dungeons.Routes), OnFail);

        /// <summary>
        /// Reads the same "routes" field as the list above, but yields no open dungeons.
        /// </summary>
        public static void RequestPersonalDungeons(Action<IReadOnlyList<DungeonRouteInfo>> onSuccess, Action<string> OnFail) =>
            WebRequest.Get(ServerUrl.Hero($"personaldungeons")).Run(ReadRoutes, onSuccess, OnFail);

        /// <summary>
        /// The id is that of a route, not of an open dungeon.
        /// </summary>
        public static void OpenDungeon(string id, DungeonHandler handler, Action<string> OnFail) =>
            Enter(WebRequest.Post(ServerUrl.Hero($"dungeons"), new Open(id)), handler, OnFail);

        /// <summary>
        /// The id is that of a dungeon already open, taken from the "destinations" list.
        /// </summary>
        public static void JoinDungeon(string id, DungeonHandler handler, Action<string> OnFail) =>
            Enter(WebRequest.Put(ServerUrl.Hero($"dungeons"), new Join(id)), handler, OnFail);

        /// <summary>
        /// Takes a route's id, yet sends it in a Join packet, so it arrives as "destinationId".
        /// </summary>
        public static void EnterPersonalDungeon(string id, DungeonHandler handler, Action<string> OnFail) =>
            Enter(WebRequest.Put(ServerUrl.Hero($"personaldungeons"), new Join(id)), handler, OnFail);

        /// <summary>The reason of a failure is shown before the buttons come back.</summary>
        private static void Enter(WebRequest request, DungeonHandler handler, Action<string> OnFail) => request.Run(_ => handler(true), error =>
        {
            // Keep this order: handler(false) may make the caller load its list again, which
            // should follow the report of the error.
            OnFail(error);
            handler(false);
        });

        /// <summary>
        /// The timeout is in milliseconds: the dialog divides it by 1000 and adds it to its own
        /// clock to get the closing time.
        /// </summary>
        private static DungeonInfo ReadDungeon(JsonNode? json) => new(
            json.Text("id"), json.Text("locationId"), json.Text("sceneId"), json.Int("timeout"), ReadTier(json), json.Bool("isAvailable"),
            json.Int("level"), json.Int("maxLevel"), new(json.Child("heroes").Int("current"), json.Child("heroes").Int("capacity")));

        /// <summary>
        /// The field "level" ends up in lvl here, and the price is built from the nested "price"
        /// object.
        /// </summary>
        private static DungeonRouteInfo[] ReadRoutes(JsonNode answer) => [.. answer.Items("routes").Select(json => new DungeonRouteInfo(
            json.Text("id"), json.Text("locationId"), json.Text("sceneId"), json.Int("capacity"), json.Bool("isAvailable"),
            json.Int("level"), json.Int("maxLevel"), ReadTier(json),
            new(json.Child("price").Text("currencyId"), json.Child("price").Int("value"))))];

        /// <summary>
        /// A tier outside 0 to 255 becomes 0 instead of wrapping round in the cast: 255 stays 255,
        /// but 300 gives 0, not 44.
        /// </summary>
        private static byte ReadTier(JsonNode? json) => json.Int("tier") is >= 0 and <= byte.MaxValue and var tier ? (byte)tier : (byte)0;
    }
}

namespace QMNet.Packets.Dungeon
{
    /// <summary>
    /// The field name is part of what the server reads; renaming the parameter is harmless,
    /// renaming the string is not.
    /// </summary>
    public sealed class Open : Packet { public Open(string routeId) => AddField("routeId", routeId); }
    public sealed class Join : Packet { public Join(string destinationId) => AddField("destinationId", destinationId); }
}
