using System.Text.Json;
using System.Text.Json.Nodes;
using QMNet;

namespace UI.LevelUp;

/// <summary>A number that grows evenly from level to level.</summary>
public readonly record struct StartIncrementTuple(int StartValue, int Increment)
{
    public int GetValue(int level) => StartValue + (level - 1) * Increment;
}

/// <summary>How much heroes of each level can carry, and by how much their storages have grown with them. The server grants it.</summary>
public sealed class LevelUpCapacityDB(StartIncrementTuple gems, StartIncrementTuple resources)
{
    private const string File = "capacities.json";
    /// <summary>Up to here storages only grow when they are enlarged.</summary>
    private const int LastWithoutStorage = 10;

    public static LevelUpCapacityDB Load()
    {
        var json = System.IO.File.ReadAllText(Path.Combine(AppContext.BaseDirectory, File));
        var table = JsonNode.Parse(json, documentOptions: new() { CommentHandling = JsonCommentHandling.Skip });
        return new(Read("gems"), Read("resources"));

        StartIncrementTuple Read(string key) => new(table.Child(key).Int("start"), table.Child(key).Int("increment"));
    }

    public int GetBagGemsCapacities(int level) => gems.GetValue(level);
    public int GetBagResourceCapacities(int level) => resources.GetValue(level);
    public int GetStorageResourceCapacity(int level) => level <= LastWithoutStorage ? 0 : (int)(Math.Pow(level - LastWithoutStorage, 1.1) * 6 * 4);
}
