/*
 * Fetches the crystal prices and keeps trying until they are there. RequestAll sends the request;
 * on success Parse fills the properties and raises Loaded, on failure TryAgain waits and calls
 * RequestAll again. _isLoading stays true from the sending through that wait, so only one chain of
 * tries runs, and callers who come meanwhile just leave their onFail in _waiting.
 */
using System.Collections;
using System.Text.Json.Nodes;
using Engine.Loop;
using UI.Premium;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The server's prices in crystals; they hold for the whole run.</summary>
public sealed class CrystalShop(Routines routines)
{
    private const float SecondsBetweenTries = 3;
    /// <summary>
    /// Emptied at each failure after being told, and on success without being told.
    /// </summary>
    private readonly List<Action<string>> _waiting = [];
    private bool _isLoading;

    /// <summary>
    /// Not raised again for those who subscribe late, so look at IsLoaded first.
    /// </summary>
    public event Action? Loaded;

    public IReadOnlyList<Premium> Premiums { get; private set; } = [];
    public JsonArray Gold { get; private set; } = [];
    public JsonArray Shields { get; private set; } = [];
    public int ArmyRetrieveCost { get; private set; }
    public int UpgradeRatio { get; private set; }
    public int AddHeroCost { get; private set; }
    public int ClassResetCost { get; private set; }
    public int BattleRetreatCost { get; private set; }
    public long LotTimeout { get; private set; }
    public bool IsLoaded { get; private set; }
    public bool IsAdsEnabled { get; private set; }

    /// <summary>Asks until the prices are there: whoever wants them waits for <see cref="Loaded"/>.</summary>
    /// <param name="onFail">Told once, when the next try fails.</param>
    public void RequestAll(Action<string>? onFail)
    {
        if (IsLoaded) return;
        if (onFail != null) _waiting.Add(onFail);
        if (_isLoading) return;
        _isLoading = true;
        WebRequest.Get(ServerUrl.Http($"crystals")).Run(answer => answer as JsonObject, Parse, error =>
        {
            // Scheduled before the callbacks, so that one that throws cannot end the tries.
            routines.Run(TryAgain(), Pace.Fixed);
            // Copied and cleared first, because a callback may call RequestAll and add itself
            // again, which would break a loop over the list itself. It is then told at the next
            // failure.
            Action<string>[] waiting = [.. _waiting];
            _waiting.Clear();
            foreach (var one in waiting) one(error);
        });
    }

    private IEnumerator TryAgain()
    {
        yield return new Wait(SecondsBetweenTries);
        // Has to be dropped before the call, or RequestAll would return without sending.
        _isLoading = false;
        RequestAll(null);
    }

    private void Parse(JsonObject prices)
    {
        Premiums = [.. prices.Items("premiums").Select(p => new Premium(p))];
        // A missing value, or one that is no array, becomes an empty array, so readers need no
        // null check.
        Gold = prices.Child("gold") as JsonArray ?? [];
        Shields = prices.Child("shields") as JsonArray ?? [];
        ArmyRetrieveCost = prices.Int("lostTroopResetting");
        UpgradeRatio = prices.Int("upgradeRatio");
        AddHeroCost = prices.Int("addHero");
        ClassResetCost = prices.Int("classResetting");
        BattleRetreatCost = prices.Int("retreat");
        LotTimeout = prices.Long("lotTimeout");
        IsAdsEnabled = prices.Bool("isAdsEnabled");
        // Set before Loaded is raised, so that handlers already find IsLoaded true.
        IsLoaded = true;
        _waiting.Clear();
        Loaded?.Invoke();
    }
}
