using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <param name="Name">As markup.</param>
internal sealed record LeaderLook(string Name, int Level, Figure Picture);

/// <param name="Retreat">Null where there is no fleeing.</param>
internal sealed record BattleOrders(Action Spells, Action Defend, Action EndTurn, Action Auto, Action? Retreat, Action Cancel, Action View);

internal sealed class BattlerUILayout
{
    private const int Face = 98, Medal = 30, Button = 60, SmallButton = 44, BarWidth = 152;

    private readonly GameButton _spells, _defence, _endTurn;
    private readonly Drawn _spellsHalo, _autoHalo;
    private readonly Stack _orders;
    private readonly Widget _cancel;
    private readonly RichLabel _round;
    private Bar _ownLeadership = null!, _opponentLeadership = null!, _mana = null!;

    public BattlerUILayout(bool isPlayerLeft, LeaderLook player, LeaderLook opponent, TurnStateView turn, BattleQueueView queue, BattleOrders orders)
    {
        (Turn, Queue) = (turn, queue);
        Root = Layers(
            Layers(Row(14,
                Column(0, Text(Say("battler.screen.round"), TextStyle.Small).At(Spot.Top), Text("", TextStyle.Title).At(Spot.Top).As(out _round)),
                queue.Widget)).On(Skin.Panel, 16, 5).At(Spot.Top, top: 5),
            Leader(player, true, isPlayerLeft),
            Leader(opponent, false, !isPlayerLeft),
            Layers(RoundButton("eagle-emblem", SmallButton, orders.View, Say("battler.orders.view")).Named("battle.view"))
                .At(Spot.TopRight, top: 136, right: 14),
            Column(5,
                turn.Widget.At(Spot.Top),
                Layers(
                    Row(12,
                        Lit(Order("spells", "spell-book", orders.Spells, 0x9CCBFF).As(out _spells), out _spellsHalo),
                        Order("defend", "checked-shield", orders.Defend).As(out _defence),
                        Order("end-turn", "sands-of-time", orders.EndTurn).As(out _endTurn),
                        Lit(Order("auto", "gears", orders.Auto), out _autoHalo),
                        orders.Retreat == null ? null : Order("retreat", "flying-flag", orders.Retreat, 0xFF9A7A))
                        .With(row => row.IsSolid = true).At(Spot.Top).As(out _orders),
                    Button(Say("battler.orders.cancel"), orders.Cancel, icon: "cancel").Named("battle.cancel").Single()
                        .At(Spot.Middle).Hidden().As(out _cancel))
                    .High(Button).At(Spot.Top)).At(Spot.Bottom, bottom: 10)).Fill();
    }

    public readonly Pile Root;
    public Widget Spells => _spells;
    public readonly TurnStateView Turn;
    public readonly BattleQueueView Queue;

    /// <param name="turnCount">Rounds that are over.</param>
    public void ShowRound(int turnCount) => _round.Text = (turnCount + 1).ToString(CultureInfo.CurrentCulture);

    public void ShowLeadership(bool isPlayers, long value, long most) => Show(isPlayers ? _ownLeadership : _opponentLeadership, value, most);
    public void ShowMana(long value, long most) => Show(_mana, value, most);

    /// <param name="canCancel">A spell or a blow looks for its target, and nothing else can be ordered.</param>
    /// <param name="hasSpell">There is a spell to cast.</param>
    public void ShowOrders(bool canAct, bool canOpenBook, bool canCancel, bool hasSpell, bool isAuto)
    {
        (_defence.Enabled, _endTurn.Enabled, _spells.Enabled) = (canAct, canAct, canOpenBook);
        (_orders.Visible, _cancel.Visible) = (!canCancel, canCancel);
        (_spellsHalo.Visible, _autoHalo.Visible) = (hasSpell, isAuto);
    }

    private static void Show(Bar bar, long value, long most) => (bar.Share, bar.Text) = (most > 0 ? (float)value / most : 0, $"{value:N0} / {most:N0}");

    private static GameButton Order(string name, string icon, Action give, uint colour = Tone.TextGold) =>
        RoundButton(icon, Button, give, Say($"battler.orders.{name}"), colour).Named("battle." + name).Single();

    private static Pile Lit(GameButton button, out Drawn halo) => Layers(new Drawn(Skin.Halo, Button, Button).As(out halo).Hidden(), button);

    private Pile Leader(LeaderLook leader, bool isPlayers, bool isLeft)
    {
        var (side, colour) = (isLeft ? Spot.TopLeft : Spot.TopRight, isPlayers ? Tone.Own : Tone.Enemy);
        Bar leadership;
        var bars = Column(5,
            Text(leader.Name, TextStyle.Name with { Size = 20 }).With(name => name.MaxWidth = BarWidth + 20).At(side),
            new Bar(Tone.Health).Wide(BarWidth).Tip(Say("battler.screen.leadership")).At(side).As(out leadership),
            isPlayers ? new Bar(Tone.Mana).Wide(BarWidth).Tip(Say("skill.max-mana")).Named("battle.mana").At(side).As(out _mana) : null).On(Skin.Panel);
        if (isPlayers) _ownLeadership = leadership;
        else _opponentLeadership = leadership;
        const int under = Face / 2 + 10;
        bars = isLeft ? bars.Inside(under, 7, 14, 11).At(Spot.Left, left: Face / 2) : bars.Inside(14, 7, under, 11).At(Spot.Right, right: Face / 2);
        return Layers(
            bars,
            Layers(
                new Drawn(Skin.Portrait(leader.Picture, colour, Face), Face, Face),
                Layers(Text(leader.Level.ToString(CultureInfo.CurrentCulture), TextStyle.Count with { Size = 15, Colour = Tone.TextGold }).At(Spot.Middle))
                    .Sized(Medal, Medal).On(Skin.Coin(Touch.Rest)).At(Spot.Bottom)).Sized(Face, Face + 6).At(isLeft ? Spot.Left : Spot.Right))
            .At(side, left: 14, right: 14, top: 12);
    }
}
