using Engine.Painting;
using Engine.Widgets;
using Player;
using Skills;
using static Engine.Widgets.Ui;

namespace UI.Troops;

/// <summary>
/// Tells about one kind of creature: its card in the colour of its tier, and beside it, on parchment, what it can do. Of a
/// troop of the army it also tells how much room there is for more.
/// </summary>
public sealed class BarrackInfo : Pile
{
    private const int CardHeight = 322, TextWidth = 280, Star = 22, Emblem = 84;

    private readonly TroopRoom _room;
    private readonly ITalentManager _talentManager;
    private readonly IHeroArmy _heroArmy;
    private readonly Create3DToUI _unit3DToUI;
    private readonly Stack _stars;
    private readonly RichLabel _itemName, _reserve, _infoText;
    private readonly Bar _progressLeadership;
    private readonly UnitParamsPanel _unitParams;
    private readonly Widget _content, _emblem;
    private ArmyItem? _currentArmyItem;

    public BarrackInfo(TroopRoom room, ITalentManager talentManager, IHeroArmy heroArmy)
    {
        (_room, _talentManager, _heroArmy) = (room, talentManager, heroArmy);
        Widgets.Add(Columns(14,
            Layers(
                new Create3DToUI(CardHeight, isUnit: true).As(out _unit3DToUI).At(Spot.Middle),
                Row(2).On(Skin.Panel, 10, 4).As(out _stars).At(Spot.Bottom)).Wide(226).FillHigh(),
            Layers(
                Icon("swords-emblem", Emblem, Tone.ParchmentShade).At(Spot.BottomRight).With(emblem => emblem.Tint *= .6f).As(out _emblem),
                Column(9,
                    Column(2, Paragraph("", TextWidth, TextStyle.InkTitle).As(out _itemName), Text("", TextStyle.Ink).As(out _reserve)),
                    new Bar(Tone.Own).Wide(TextWidth).As(out _progressLeadership),
                    new UnitParamsPanel((TextWidth - 14) / 2).As(out _unitParams),
                    Paragraph("", TextWidth, TextStyle.Ink).As(out _infoText)).Wide(TextWidth).As(out _content))
                .Wide(TextWidth + 36).On(Skin.Parchment, 18, 15).FillHigh()).Fill());
        ClearAll();
    }

    /// <summary>A kind of creature, without numbers.</summary>
    public void ShowBarrackUnit(UnitParams unit)
    {
        _currentArmyItem = null;
        Fill(unit);
        _itemName.Text = Markup.Escape(unit.unitName);
        _reserve.Visible = _progressLeadership.Visible = false;
    }

    public void ShowHeroArmy(ArmyItem item)
    {
        _currentArmyItem = item;
        Fill(item.Unit);
        _reserve.Visible = _progressLeadership.Visible = true;
        UpdateReserveInfo();
    }

    /// <summary>After any change of the troop that is shown.</summary>
    public void UpdateReserveInfo()
    {
        if (_currentArmyItem is not { Unit: var unit, UnitCount: var count } item) return;
        var reserve = _heroArmy.ReserveCount(item.Uid);
        // A reserve that nobody stands before yet is told as it would be behind one slot.
        var most = _room.MostInReserve(unit, Math.Max(1, _heroArmy.GetCoefArmy(item.Uid)));
        _itemName.Text = $"{Markup.Escape(unit.unitName)} {Number(count, item.IsArmyItem && _room.IsLow(unit, count))} / {_room.MostInSlot(unit)}";
        _reserve.Text = $"{Say("profile.army.reserve.count")} {Number(reserve, _room.IsReserveLow(unit, reserve))} / {most}";
        _progressLeadership.Share = _room.Share(unit, count);
        _progressLeadership.Beyond = _room.Share(unit, count + item.Coming);
        _progressLeadership.Text = $"{Say("skill.leadership")}: {_progressLeadership.Share * 100:0}%";
    }

    /// <summary>It takes the place of the emblem.</summary>
    public void ShowHint(string hint) => (_infoText.Text, _infoText.Visible, _emblem.Visible) = (hint, hint != "", hint == "");

    public void ClearAll()
    {
        _currentArmyItem = null;
        _unit3DToUI.DestroyUnit();
        _content.Visible = _stars.Visible = false;
        ShowHint("");
    }

    private void Fill(UnitParams unit)
    {
        _content.Visible = true;
        ShowHint("");
        _unit3DToUI.DestroyUnit();
        // Darker than the frames of small cards, since the whole sky has this colour.
        _unit3DToUI.Side = Tone.Mix(Tone.Rarity[Math.Clamp(_talentManager.GetTier(unit.level), 0, Tone.Rarity.Count - 1)], Tone.Ink, .4f);
        _unit3DToUI.InitUnitId(unit.typeId);
        _unitParams.InitWith(unit);
        FillStars(_talentManager.GetStarsCount(unit.level));
    }

    private void FillStars(int count)
    {
        _stars.Visible = count > 0;
        _stars.Widgets.Clear();
        for (var i = 0; i < count; i++) _stars.Widgets.Add(Icon("round-star", Star, Tone.TextGold));
    }

    private static string Number(long count, bool isLow) => isLow ? $"<color=#C02A1A>{count}</color>" : $"{count}";
}
