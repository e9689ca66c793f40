/*
 * Shows three counters in a row and keeps them up to date. Build has Make create each counter and
 * register it in _counters, then fills all three; later the controller events call the same update
 * methods. These fetch an amount and pass it to Update, which compares it with the last one to
 * choose colour and sound.
 */
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Player;
using QMAudio;
using QMNet;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>The hero's gold and the account's two currencies.</summary>
public sealed class Purse() : View(ScreenLayer.Hud)
{
    /// <summary>
    /// Holds for each id its text updater and the amount last shown, which tells a gain from a
    /// loss.
    /// </summary>
    private readonly Dictionary<string, (TextValueUpdater Text, long Amount)> _counters = [];
    private IHeroResources _heroResources = null!;
    private PictureTable _pictures = null!;
    private GameLoop _loop = null!;

    private void Initialize(IHeroResources heroResources, IResourcesController resources, IMiscController misc, PictureTable pictures, GameLoop loop)
    {
        (_heroResources, _pictures, _loop) = (heroResources, pictures, loop);
        resources.OnResourcesUpdated += UpdateGold;
        misc.OnCrystalUpdated += UpdateCrystals;
        misc.OnQuillcoinsUpdated += UpdateQuillcoins;
    }

    protected override Widget Build()
    {
        var row = Row(10, Make("gold"), Make("crystal"), Make("quillcoins")).At(Spot.Top, top: 14);
        // Must follow Make, because Update looks up the id in _counters.
        UpdateGold();
        UpdateCrystals();
        UpdateQuillcoins();
        return row;
    }

    private Stack Make(string id)
    {
        var picture = _pictures[$"resources/{id}"];
        var counter = Counter(picture.Icon, picture.Colour, "", out var number).Named("hud." + id).Tip(() => Tooltip(ResourceHolder.Describe(id)));
        // The 0 makes a first positive amount look like a gain, but the label is still empty, so
        // UpdateValue returns false and no coin sounds.
        _counters[id] = (new(number, _loop), 0);
        return counter;
    }

    private void UpdateGold() => Update("gold", _heroResources.GetResourceCount("gold"));
    private void UpdateCrystals() => Update("crystal", UserAPI.crystals);
    /// <summary>
    /// Halves go away from zero: 2.5 shows as 3, where the default rounding would give 2.
    /// </summary>
    private void UpdateQuillcoins() => Update("quillcoins", (long)Math.Round(UserAPI.quillcoins, MidpointRounding.AwayFromZero));

    private void Update(string id, long amount)
    {
        var (text, before) = _counters[id];
        _counters[id] = (text, amount);
        var gain = amount > before;
        // What a battle brings is told when it ends, not by coins that clink somewhere.
        var hasChanged = text.UpdateValue(ResourceHolderFormat.PriceFormat(amount), gain ? TextValueUpdater.Gain : TextValueUpdater.Loss);
        if (hasChanged && gain && IsActive) Sounds.Play(Sounds.Coin);
    }
}
