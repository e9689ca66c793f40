/*
 * Builds the screen that sets the two sides of a battle against each other, and refills it through
 * Compare. The constructor lays out one tree under Root: the attacker on the left, the defender on
 * the right, and a bar for each statistic between them. VSLoader makes it once, calls Compare
 * before it shows the curtain, and writes the progress into Download. Positions have to agree:
 * index 0 of the sides is the attacker, while the bars and each side's Stats follow the order of
 * Rows.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace Quillmere.Shell;

internal sealed class VSLoaderLayout
{
    /// <summary>
    /// Integer arithmetic: 370 * 100 / 142 gives 260. The multiplication must come first, for 100 /
    /// 142 alone is 0.
    /// </summary>
    private const int CardHeight = 370, CardWidth = CardHeight * 100 / 142, WidestName = 300;
    /// <summary>The rows shown, by their place in a side's statistics.</summary>
    private static readonly (int Index, string Skill, string Icon)[] Rows =
        [(0, "strength", "crossed-swords"), (1, "stamina", "hearts"), (2, "intellect", "magic-swirl"), (3, "resistance", "checked-shield")];
    /// <summary>Blue is the player, whoever has attacked.</summary>
    private static readonly Painted OwnAttack = Backdrops.Rift(Tone.Own, Tone.Enemy), EnemyAttack = Backdrops.Rift(Tone.Enemy, Tone.Own);

    private readonly PictureTable _pictures;
    private readonly Side[] _sides = [new(), new()];
    private readonly Bar[] _bars = [.. Rows.Select(_ => new Bar(Tone.Enemy, 20))];
    private readonly Drawn _ground;

    public VSLoaderLayout(PictureTable pictures)
    {
        _pictures = pictures;
        Root = Layers(
            Ground(EnemyAttack).As(out _ground),
            Row(0,
                _sides[0].Column,
                Column(26,
                    Layers(new Drawn(Skin.Coin(Touch.Rest), 112, 112), Icon("crossed-swords", 66).At(Spot.Middle)).At(Spot.Top),
                    Column(14, Rows.Select((row, i) => Column(4,
                        Row(7, Icon(row.Icon, 18, Tone.TextGold), Ui.Text(Say("skill." + row.Skill), TextStyle.Caption)).At(Spot.Top),
                        Row(8, _sides[0].Stats[i], _bars[i].Wide(220), _sides[1].Stats[i])))).On(Skin.Panel, 18, 16)),
                _sides[1].Column).At(Spot.Middle, bottom: 50),
            Layers(Ui.Text("", TextStyle.Name).As(out Download)).On(Skin.Veil, 24, 7).At(Spot.Bottom, bottom: 30));
    }

    public readonly Pile Root;
    public readonly RichLabel Download;

    public void Compare(IReadOnlyList<ParticipantProfile> profiles)
    {
        var ownAttack = profiles.Any(p => p is { IsAggressor: true, IsPlayer: true });
        _ground.Picture = ownAttack ? OwnAttack : EnemyAttack;
        // The first colour goes to the attacker and the second to the defender, in the order of
        // the sides.
        uint[] colours = ownAttack ? [Tone.Own, Tone.Enemy] : [Tone.Enemy, Tone.Own];
        // A card shows only the first participant of its side, whereas the bars below add up all
        // of them. A side without participants is passed as null, which hides its column.
        for (var i = 0; i < _sides.Length; i++)
            _sides[i].Show(profiles.FirstOrDefault(p => p.IsAggressor == (i == 0)), colours[i], _pictures);
        for (var i = 0; i < Rows.Length; i++)
        {
            // The added 1 keeps the divisor from being zero when both totals are 0. With 30
            // against 20 it is 51: Share becomes 30 / 51, about 0.59, and Beyond, which counts
            // both sides together, 50 / 51, about 0.98.
            float attack = Total(true), most = 1 + attack + Total(false);
            (_bars[i].Colour, _bars[i].BeyondColour, _bars[i].Share, _bars[i].Beyond) = (colours[0], colours[1], attack / most, (most - 1) / most);

            float Total(bool aggressor) => profiles.Where(p => p.IsAggressor == aggressor).Sum(p => Value(p, i));
        }
    }

    /// <summary>A server may know fewer statistics than are shown.</summary>
    private static int Value(ParticipantProfile profile, int row) => profile.Stats.ElementAtOrDefault(Rows[row].Index);

    private sealed class Side
    {
        private readonly RichLabel _name = Ui.Text("", TextStyle.Title).With(name => name.MaxWidth = WidestName), _level = Ui.Text("", TextStyle.Body);
        private readonly Drawn _card = new(null, CardWidth, CardHeight);
        public readonly RichLabel[] Stats = [.. Rows.Select(_ => Ui.Text("", TextStyle.Count with { Size = 18 }).Wide(54).Centred())];

        public Side() => Column = Ui.Column(14,
            _card.At(Spot.Top),
            Ui.Column(2, _name.At(Spot.Top), _level.At(Spot.Top)).On(Skin.Panel, 26, 9).At(Spot.Top)).Wide(WidestName + 52);

        public Stack Column { get; }

        public void Show(ParticipantProfile? profile, uint colour, PictureTable pictures)
        {
            // Set in both cases, since the layout is reused: a column hidden for one battle must
            // come back for the next.
            Column.Visible = profile != null;
            if (profile == null) return;
            // Escaped, so that a name with markup in it is shown as it is written.
            _name.Text = Markup.Escape(profile.Name);
            _level.Text = $"{profile.Level} {Say("ratings.header.level")}";
            _card.Picture = Skin.StandingCard(pictures[profile.Picture], colour, atOnce: true);
            for (var i = 0; i < Rows.Length; i++) Stats[i].Text = ResourceHolderFormat.PriceFormat(Value(profile, i));
        }
    }
}
