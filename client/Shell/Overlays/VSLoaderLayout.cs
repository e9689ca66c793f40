/*
 * Lays out a loading screen that sets the two sides of a battle against each other, the aggressor
 * on the left. The constructor builds the tree with empty texts, and Compare fills it from the
 * profiles. Rows decides which statistics appear: the labels of both sides, the bars and the sums
 * in Compare share its index, so they must keep its length and order.
 */
using Engine.Painting;
using Engine.Widgets;
using QMNet;
using static Engine.Widgets.Ui;

namespace Quillmere.Shell;

internal sealed class VSLoaderLayout
{
    private const int PortraitHeight = 340;
    /// <summary>The rows shown, by their place in a side's statistics.</summary>
    private static readonly (int Index, string Skill, string Icon)[] Rows =
        [(0, "strength", "crossed-swords"), (1, "stamina", "hearts"), (2, "intellect", "magic-swirl"), (3, "resistance", "checked-shield")];

    private readonly PictureTable _pictures;
    private readonly Side[] _sides = [new(), new()];
    /// <summary>
    /// The bar's own colour stands for the aggressor's share and BeyondColour for what the other
    /// side adds.
    /// </summary>
    private readonly Bar[] _bars = [.. Rows.Select(_ => new Bar(Tone.Enemy, 16) { BeyondColour = Tone.Own })];

    public VSLoaderLayout(PictureTable pictures)
    {
        _pictures = pictures;
        // The statistics labels belong to a Side but stand in the middle column, to the left and
        // right of their bar, not in the Side's own column.
        Root = Layers(
        new Drawn(Backdrops.Night, 0, 0) { Width = null, Height = null }.Fill(),
        Row(34,
            _sides[0].Column,
            Column(22,
                Icon("crossed-swords", 96, Tone.Gilt).At(Spot.Top),
                Column(12, Rows.Select((row, i) => Row(10,
                    _sides[0].Stats[i], Column(3, Ui.Text(I18N.Instance.GetString("skill." + row.Skill), TextStyle.Caption).At(Spot.Top), _bars[i].Wide(240)), _sides[1].Stats[i])))),
            _sides[1].Column).At(Spot.Middle, bottom: 60),
        Ui.Text("", TextStyle.Name).As(out Download).At(Spot.Bottom, bottom: 40));
    }

    public readonly Pile Root;
    public readonly RichLabel Download;

    public void Compare(IEnumerable<ParticipantProfile> profiles)
    {
        // The totals start at 1 so that a row in which both sides have 0 does not divide by zero.
        var (most, attack) = (Enumerable.Repeat(1f, Rows.Length).ToArray(), new float[Rows.Length]);
        foreach (var profile in profiles)
        {
            // Meant for one profile a side: a later one of the same side replaces the texts and
            // the attack value, while the totals add up.
            var side = _sides[profile.IsAggressor ? 0 : 1];
            side.Name.Text = Markup.Escape(profile.Name);
            side.Portrait.Picture = Skin.StandingCard(_pictures[(profile.IsBot ? "units/" : "heroes/") + profile.Model], profile.IsAggressor ? Tone.Enemy : Tone.Own);
            side.Level.Text = $"{profile.Level} {I18N.Instance.GetString("ratings.header.level")}";
            for (var i = 0; i < Rows.Length; i++)
            {
                // A server may know fewer statistics than are shown.
                var value = profile.Stats.ElementAtOrDefault(Rows[i].Index);
                side.Stats[i].Text = value.ToString();
                most[i] += value;
                if (profile.IsAggressor) attack[i] = value;
            }
        }
        // With 30 for the aggressor and 50 for the other the total is 81: Share is 30/81, about
        // 0.37, and Beyond is 80/81, because the extra 1 is taken off again.
        for (var i = 0; i < Rows.Length; i++) (_bars[i].Share, _bars[i].Beyond) = (attack[i] / most[i], (most[i] - 1) / most[i]);
    }

    private sealed class Side
    {
        public readonly RichLabel Name = Ui.Text("", TextStyle.Title), Level = Ui.Text("", TextStyle.Dim);
        public readonly RichLabel[] Stats = [.. Rows.Select(_ => Ui.Text("", TextStyle.Count).Wide(44).Centred())];
        /// <summary>
        /// Whole-number arithmetic, so the multiplication has to come first: 340 * 100 / 142 is
        /// 239, whereas 100 / 142 would be 0.
        /// </summary>
        public readonly Drawn Portrait = new(null, PortraitHeight * 100 / 142, PortraitHeight);

        public Side() => Column = Ui.Column(6, Portrait.At(Spot.Top), Name.At(Spot.Top), Level.At(Spot.Top));

        public Stack Column { get; }
    }
}
