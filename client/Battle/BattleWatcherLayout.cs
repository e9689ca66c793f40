/*
 * Builds the widgets for watching a battle: a row of side panels above a result block that stays
 * hidden until ShowResult has filled it. The owner calls AddSide for each participant, then
 * AddTroop with the row it got back, and keeps the returned cards to change them later.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using Quillmere.Shell;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

internal sealed class BattleWatcherLayout
{
    private readonly PictureTable _pictures;
    private readonly Stack _sides, _result;
    private readonly RichLabel _outcome, _gain;

    public BattleWatcherLayout(PictureTable pictures, Action leave)
    {
        _pictures = pictures;
        Root = Layers(
            Ground(Backdrops.Dusk),
            Column(26,
                Row(60).As(out _sides).At(Spot.Top),
                Column(12,
                    Ui.Text("", TextStyle.Title).As(out _outcome).At(Spot.Top),
                    Ui.Text("").As(out _gain).At(Spot.Top),
                    Button(I18N.Instance.GetString("battle.leave"), leave, ButtonStyle.Primary).Named("battle.leave").At(Spot.Top)).As(out _result).Hidden().At(Spot.Top)).At(Spot.Middle)).Fill();
    }

    public readonly Pile Root;

    public Stack AddSide(ParticipantProfile profile)
    {
        var cards = Row(8);
        var team = profile.IsPlayer ? Tone.Own : Tone.Enemy;
        // The row joins the panel while still empty and is returned for AddTroop to fill. The name
        // is escaped so that its characters are not read as markup; a bot's picture is looked up
        // under units/, any other under heroes/.
        _sides.Widgets.Add(Column(12,
            new Drawn(Skin.StandingCard(_pictures[(profile.IsBot ? "units/" : "heroes/") + profile.Model], team), 150, 213).At(Spot.Top),
            Ui.Text(Markup.Escape(profile.Name), TextStyle.Name).At(Spot.Top), cards.At(Spot.Top)).On(Skin.Panel, 24, 18));
        return cards;
    }

    public ItemCard AddTroop(Stack side, string unit)
    {
        var card = new ItemCard { Figure = _pictures["units/" + unit], Rarity = 1 };
        side.Widgets.Add(card);
        return card;
    }

    public void ShowResult(string outcome, string gain)
    {
        (_outcome.Text, _gain.Text) = (outcome, gain);
        _result.Visible = true;
    }
}
