using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Packets.Reflection;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI.StrategicMap;

/// <summary>A bot offers the player its army.</summary>
public sealed class DiplomacyDialog : UIDialog
{
    private readonly Pile _offer = Layers().At(Spot.Top);
    private IHeroResources _heroResources = null!;
    private IResourceManager _resourceManager = null!;
    private IReflectionNetManager _reflection = null!;
    private IWarningMessage _warning = null!;
    private BattlerUnits _units = null!;
    private PopupBox _box = null!;
    private string _targetId = "";
    private ResourceValueTuple[] _cost = [];

    private void Initialize(IHeroResources heroResources, IResourceManager resourceManager, IReflectionNetManager reflection, IWarningMessage warning, BattlerUnits units, Screen screen)
    {
        (_heroResources, _resourceManager, _reflection, _warning, _units) = (heroResources, resourceManager, reflection, warning, units);
        var texts = I18N.Instance;
        _box = new(screen, "diplomacy", _offer)
        {
            Header = texts.GetString("diplomacy.header"), Message = texts.GetString("diplomacy.info"),
            AcceptText = texts.GetString("diplomacy.accept"), CancelText = texts.GetString("diplomacy.refuse"),
        };
        _box.Accepted += Accept;
        _box.Declined += Refuse;
        // A hero who has to fight cannot haggle; but that is no refusal.
        reflection.AddPersistentHandler("Reflection.HeroIsAttacked", _ => _box.Hide());
    }

    public void Show(string botId, UnitSlot[] army, ResourceValueTuple[] price)
    {
        (_targetId, _cost) = (botId, price);
        _offer.Widgets.Clear();
        _offer.Widgets.Add(DiplomacyLayout.Make(army, price, _units, _heroResources));
        _box.Show();
    }

    protected internal override void Accept()
    {
        foreach (var price in _cost)
        {
            if (_heroResources.HasEnoughResource(price)) continue;
            _warning.Show(I18N.Instance.GetServerOrClientString("ex.308").Fill(_resourceManager.GetResource(price.resId).Name));
            return;
        }
        _reflection.SendPacket(new AcceptBotArmy(_targetId));
        _box.Hide();
        UIManager.GetComponent<OuterToggler>()?.SetActive(false);
    }

    public void Refuse()
    {
        _reflection.SendPacket(new RefuseBotArmy(_targetId));
        _box.Hide();
    }

    protected override void OnDestroy()
    {
        _box.Remove();
        base.OnDestroy();
    }
}
