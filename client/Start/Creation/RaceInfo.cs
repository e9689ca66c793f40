using QMNet;
using StartedScreen;

namespace UI.HeroCreator;

/// <summary>The race step: tells of the race that stands in front and lets the player take it.</summary>
public sealed class RaceInfo(IRaceToClassMap raceToClassMap, IWarningMessage warningMessage)
{
    private RaceData _race = RaceData.Unknown;

    public event Action<string>? OnRaceSelect;
    public event Action? Changed;

    public bool IsShown { get; private set; }
    /// <summary>Empty while no race is in front.</summary>
    public string currentRace => _race.RaceId;
    public int Price => _race.HeroPrice;
    public string infoRace { get; private set; } = "";

    public void Init() => Show(true);
    public void Close() => Show(false);

    /// <summary>A race has come to stand in front, or the drum has begun to turn.</summary>
    public void ChangeRace(bool isActive, string raceId)
    {
        _race = isActive ? raceToClassMap.GetRace(raceId) : RaceData.Unknown;
        if (currentRace != "") infoRace = Tale.Of($"races.{raceId}.plural", $"races.{raceId}.description");
        Changed?.Invoke();
    }

    public void SelectRace()
    {
        if (!CheckRestrictions()) return;
        Close();
        OnRaceSelect?.Invoke(currentRace);
    }

    /// <summary>Only asks whether the player can and wants to pay; the server takes the crystals when the hero is created.</summary>
    public void SelectRaceForCrystals()
    {
        if (!CheckRestrictions()) return;
        var extra = UserAPI.heroes.Count < UserAPI.maxHeroes ? 0 : PremiumAPI.AddHeroCost;
        if (UserAPI.crystals < Price + extra) warningMessage.Show(HeroPrice.Lacking);
        else warningMessage.Show(HeroPrice.Question(Price), Say("ui.select"), Say("cancel"), SelectRace);
    }

    private bool CheckRestrictions()
    {
        if (currentRace == "") return false;
        if (_race.Restriction.IsAvailable()) return true;
        warningMessage.Show(_race.Restriction.GetInfo());
        return false;
    }

    private void Show(bool shown)
    {
        IsShown = shown;
        Changed?.Invoke();
    }
}
