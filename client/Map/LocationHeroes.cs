using System.Text.Json.Nodes;
using QMNet;
using QMNet.Packets.Reflection;

namespace StrategicalMap;

/// <summary>Who else is in the own hero's location, as long as the game runs.</summary>
public sealed class LocationHeroes
{
    private readonly Dictionary<string, ShortHeroProfile> heroIndex = [];

    public LocationHeroes(IReflectionNetManager reflection)
    {
        reflection.AddPersistentHandler("World.Location", _ => reflection.SendPacket(new RequestHeroes()));
        reflection.AddPersistentHandler("Reflection.HeroList", message =>
        {
            heroIndex.Clear();
            foreach (var hero in message.Items("heroes")) Add(hero);
            Changed?.Invoke();
        });
        reflection.AddPersistentHandler("Reflection.Hero", message => { if (Add(message)) Changed?.Invoke(); });
        reflection.AddPersistentHandler("Reflection.HeroDisconnected", message => { if (heroIndex.Remove(message.Text("id"))) Changed?.Invoke(); });
    }

    public event Action? Changed;

    /// <summary>In the order in which they came; the own hero is not among them.</summary>
    public IEnumerable<ShortHeroProfile> All => heroIndex.Values;

    public ShortHeroProfile? Find(string id) => heroIndex.GetValueOrDefault(id);

    private bool Add(JsonNode? hero) => hero.Text("heroId") != HeroAPI.HeroId && heroIndex.TryAdd(hero.Text("id"), new(hero));
}
