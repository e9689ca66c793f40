/*
 * Shows one picture of the table at a time, with its key, its index and the total. The buttons
 * step through GoDelta and the number field jumps through GoTo; both end in Show, which alone
 * changes the index and refreshes picture and texts together.
 */
using System.Globalization;
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>Leafs through all painted pictures, large enough to judge them.</summary>
internal sealed class AtlasViewer
{
    private const int Size = 360;
    private readonly KeyValuePair<string, Figure>[] _sprites;
    private readonly Drawn _view = new(null, Size, Size);
    private readonly RichLabel _name = Text("", TextStyle.Name), _statusText = Paragraph("", Size).Centred();
    private int _imgIndex;

    public AtlasViewer(PictureTable table)
    {
        // Copied into an array so that pictures can be reached by index; later additions to the
        // table do not appear here.
        _sprites = [.. table.All];
        Root = Window(Sample("Pictures", "Картинки"), Column(10,
            _name.At(Spot.Top), _view, _statusText,
            Row(10,
                RoundButton("previous-button", 40, () => GoDelta(-1)).Named("picture.previous"),
                new TextInput { SelectsAll = true, MostLetters = 6, Accepts = letter => char.IsAsciiDigit(letter) || letter == '-' }
                    .Named("picture.number").With(input => input.Entered += GoTo).Wide(100),
                RoundButton("next-button", 40, () => GoDelta(1)).Named("picture.next")).At(Spot.Top))).At(Spot.Middle);
        Show(0);
    }

    public Widget Root { get; }

    public void GoDelta(int delta) => Show(_imgIndex + delta);

    public void GoTo(string text)
    {
        // Text that is no whole number, such as "-" or "3-4", leaves the present picture standing.
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var index)) Show(index);
    }

    /// <summary>Beyond either end it goes on from the other.</summary>
    private void Show(int index)
    {
        var count = _sprites.Length;
        // The remainder keeps the sign of the index, so count is added and the remainder taken
        // again: with 10 pictures, -1 becomes 9 and 23 becomes 3.
        _imgIndex = (index % count + count) % count;
        (_name.Text, _view.Picture) = (_sprites[_imgIndex].Key, Skin.Figure(_sprites[_imgIndex].Value, Size));
        _statusText.Text = $"index: {_imgIndex}\ntotal sprites: {count}";
    }
}
