/*
 * Keeps the catalogue of units and answers lookups in it. ParseUnits fills two indexes with the
 * same UnitParams objects, one by id and one by type, and the lookups by type then search that
 * type's list for the level. Lookups for the player first turn the hero's skill in the type into a
 * level. Until ParseUnits has run, the lookups find nothing and give UnitParams.Empty, while
 * pictures and the standard model id do not depend on it.
 */
using Containers;
using ContentManagers;
using Engine;
using Player;
using QMNet;

/// <summary>All units by id, and by type and level; a unit that is not there reads as <see cref="UnitParams.Empty"/>.</summary>
public interface ITroopFactory
{
    void ParseUnits(string data);
    /// <summary>What stands for a hero without a model of its own.</summary>
    string StandartModelId { get; }
    bool IsInitialized();
    bool IsKnown(string id);
    bool TypeIsKnown(string? typeId);
    PictureKey GetNpcObject(string id);
    /// <summary>At the level that the hero has reached for this type.</summary>
    UnitParams GetPlayerUnitParamsByType(string? typeId, IHeroSkills heroSkills);
    bool TryGetPlayerUnitParamsByType(string? typeId, out UnitParams res, IHeroSkills heroSkills);
    UnitParams GetUnitParamsByType(string? typeId, int level);
    bool TryGetUnitParamsByType(string? typeId, out UnitParams res, int level);
    UnitParams GetUnitParamsById(string unitId);
    PictureKey GetScoutImage(string typeId);
    PictureKey GetArmyImage(string typeId);
    IEnumerable<UnitParams> GetAllUnitParams();
}

public sealed class TroopFactory(PictureNames pictures) : ITroopFactory
{
    private readonly ImagesContainer _units = new(pictures, "units"), _npcs = new(pictures, "heroes");
    /// <summary>
    /// One entry per level, in catalogue order; the level is searched for and is not the index.
    /// </summary>
    private readonly Dictionary<string, List<UnitParams>> _descriptionsType = [];
    private readonly Dictionary<string, UnitParams> _descriptionsId = [];

    public string StandartModelId => "humanwarrior";
    public PictureKey GetNpcObject(string id) => _npcs.Get(id);
    public PictureKey GetScoutImage(string typeId) => _units.Get(typeId);
    public PictureKey GetArmyImage(string typeId) => _units.Get(typeId);

    /// <summary>
    /// Adds to both indexes without clearing them. For a repeated id the last unit wins in the
    /// index by id, while the list of its type keeps both. Data that is not a JSON object throws,
    /// which ContentAwaiter turns into a fatal error.
    /// </summary>
    public void ParseUnits(string data)
    {
        foreach (var element in CatalogueText.Parse(data).Items("units"))
        {
            var unit = new UnitParams(element);
            if (!_descriptionsType.TryGetValue(unit.typeId, out var levels)) _descriptionsType.Add(unit.typeId, levels = []);
            levels.Add(unit);
            _descriptionsId[unit.id] = unit;
        }
    }

    public bool IsInitialized() => _descriptionsId.Count > 0;
    public bool IsKnown(string id) => _descriptionsId.ContainsKey(id);
    public bool TypeIsKnown(string? typeId) => typeId != null && _descriptionsType.ContainsKey(typeId);
    public UnitParams GetUnitParamsById(string unitId) => _descriptionsId.GetValueOrDefault(unitId, UnitParams.Empty);
    public IEnumerable<UnitParams> GetAllUnitParams() => _descriptionsId.Values;

    public UnitParams GetPlayerUnitParamsByType(string? typeId, IHeroSkills heroSkills) =>
        string.IsNullOrEmpty(typeId) ? UnitParams.Empty : GetUnitParamsByType(typeId, LevelOf(typeId, heroSkills));

    /// <summary>
    /// Without a type the hero's skills are not asked, and 0 only fills the place of the level.
    /// </summary>
    public bool TryGetPlayerUnitParamsByType(string? typeId, out UnitParams res, IHeroSkills heroSkills) =>
        TryGetUnitParamsByType(typeId, out res, string.IsNullOrEmpty(typeId) ? 0 : LevelOf(typeId, heroSkills));

    /// <summary>
    /// Logs which part of the lookup failed, the type or the level, and still returns Empty, so
    /// callers get no null. With levels 1 and 2 in the catalogue, asking for 3 logs the missing
    /// level and does not fall back to 2.
    /// </summary>
    public UnitParams GetUnitParamsByType(string? typeId, int level)
    {
        if (!TypeIsKnown(typeId)) Log.Info($"does not contain typeId: {typeId}");
        else if (!TryGetUnitParamsByType(typeId, out var found, level)) Log.Info($"not found level {level}for typeId {typeId}");
        else return found;
        return UnitParams.Empty;
    }

    public bool TryGetUnitParamsByType(string? typeId, out UnitParams res, int level)
    {
        // The level must match exactly; of two units with the same type and level the first in the
        // catalogue is taken. Null is caught here because a dictionary throws on a null key.
        var found = typeId == null ? null : _descriptionsType.GetValueOrDefault(typeId)?.Find(u => u.level == level);
        res = found ?? UnitParams.Empty;
        return found != null;
    }

    /// <summary>
    /// A hero without the skill still sees the unit at level 1: skill 0 gives 1, skill 3 gives 3.
    /// The upper bound keeps the cast to int from overflowing.
    /// </summary>
    private static int LevelOf(string typeId, IHeroSkills heroSkills) => (int)Math.Clamp(heroSkills.GetSkill(typeId), 1, int.MaxValue);
}
