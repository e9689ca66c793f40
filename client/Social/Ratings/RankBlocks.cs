using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Ratings;

/// <summary>Beside the lines of a list: each block reaches over the heroes of one rank, and its name stays in sight however many they are.</summary>
internal sealed class RankBlocks(PictureTable pictures, int rowHeight, int height) : Pile
{
    public const int Breadth = 150;
    private const int Gap = 2;
    private static readonly Painted Even = Skin.Plain(Tone.Wood, 150), Odd = Skin.Plain(Tone.Wood, 80), Edge = Skin.Plain(Tone.Gilt, 190);

    private readonly List<(Widget Block, int Length)> _blocks = [];

    /// <param name="ranks">With the number of heroes who hold each.</param>
    public void Show(IEnumerable<(string RankId, int Count)> ranks, int offset)
    {
        _blocks.Clear();
        Widgets.Clear();
        foreach (var (rank, count) in ranks)
        {
            var block = Make(rank).On(_blocks.Count % 2 == 0 ? Even : Odd);
            _blocks.Add((block, count * rowHeight));
            Widgets.Add(block);
        }
        Scroll(offset);
    }

    /// <param name="offset">How far the list is moved up.</param>
    public void Scroll(int offset)
    {
        var top = -offset;
        foreach (var (block, length) in _blocks)
        {
            var (from, to) = (Math.Max(top, 0), Math.Min(top + length, height) - Gap);
            block.Visible = to > from;
            if (block.Visible) (block.Top, block.Height) = (from, to - from);
            top += length;
        }
    }

    private Pile Make(string rank)
    {
        var sign = pictures[$"ranks/{rank}"];
        return Layers(
            new Drawn(Edge, 3, 0) { Height = null }.FillHigh(),
            Row(8, Icon(sign.Icon, 22, sign.Colour), Text(I18N.Instance.GetServerString($"rank.{rank}"), TextStyle.Label with { Size = 17 })).At(Spot.Left, left: 12)).Wide(Breadth);
    }
}
