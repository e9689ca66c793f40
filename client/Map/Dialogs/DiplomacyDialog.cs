/*
 * Shows the army a bot offers with its price, and sends the player's answer to the server. Show
 * stores the bot's id and the price and refills the pile that is the dialog's body; Accept and
 * Refuse work from those stored values, so Show has to come first.
 */
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Packets.Reflection;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI.StrategicMap;

/// <summary>A bot offers the player its army.</summary>
public sealed class DiplomacyDialog() : PopupDialog("diplomacy")
{
    /// <summary>
    /// One pile serves for the dialog's whole life; Show swaps what is in it.
    /// </summary>
    private readonly Pile _offer = Layers().At(Spot.Top);
    private IHeroResources _heroResources = null!;
    private IResourceManager _resourceManager = null!;
    private IReflectionNetManager _reflection = null!;
    private IWarningMessage _warning = null!;
    private BattlerUnits _units = null!;
    private string _targetId = "";
    private ResourceValueTuple[] _cost = [];

    protected override Widget Body => _offer;

    private void Initialize(
        IHeroResources heroResources, IResourceManager resourceManager, IReflectionNetManager reflection, IWarningMessage warning,
        BattlerUnits units)
    {
        (_heroResources, _resourceManager, _reflection, _warning, _units) = (heroResources, resourceManager, reflection, warning, units);
        (Box.Header, Box.Message) = (Say("diplomacy.header"), Say("diplomacy.info"));
        (Box.AcceptText, Box.CancelText) = (Say("diplomacy.accept"), Say("diplomacy.refuse"));
        // A hero who has to fight cannot haggle; but that is no refusal.
        reflection.AddPersistentHandler("Reflection.HeroIsAttacked", _ => Box.Hide());
    }

    public void Show(string botId, UnitSlot[] army, ResourceValueTuple[] price)
    {
        (_targetId, _cost) = (botId, price);
        _offer.Widgets.Clear();
        _offer.Widgets.Add(DiplomacyLayout.Make(army, price, _units, _heroResources));
        Box.Show();
    }

    protected override void Accept()
    {
        // Each resource is checked by itself, and the first that falls short ends the attempt: a
        // warning names it, nothing is sent and the box stays open. An empty price passes at once.
        // Nothing is deducted here.
        foreach (var price in _cost)
        {
            if (_heroResources.HasEnoughResource(price)) continue;
            _warning.Show(I18N.Instance.GetServerOrClientString("ex.308").Fill(_resourceManager.GetResource(price.resId).Name));
            return;
        }
        _reflection.SendPacket(new AcceptBotArmy(_targetId));
        Box.Hide();
        OuterToggler.Cover(false);
    }

    public void Refuse()
    {
        _reflection.SendPacket(new RefuseBotArmy(_targetId));
        Box.Hide();
    }

    /// <summary>
    /// Turning the box down sends a refusal to the server and does not just close it.
    /// </summary>
    protected override void Decline() => Refuse();
}
