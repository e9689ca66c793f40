using Engine.Widgets;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;

namespace Quillmere.Gallery;

/// <summary>What changes by itself: with time, under the pointer, or with the size of the window.</summary>
internal static class BehavioursPage
{
    /// <param name="cutter">For the object of the page, so that its time runs from when the page is opened.</param>
    public static Widget Make(out UI.TextCutter cutter)
    {
        var name = Text(Sample("Aldric, Warden of the Northern Bridge", "Олдрик, хранитель Северного моста"), TextStyle.Name).Named("gallery.cut");
        cutter = new(name);
        return Window(Sample("Changing", "Перемены"), Column(12,
            Line(Sample("Cut after ten seconds", "Короче через десять секунд"), name),
            Line(Sample("Red under the pointer", "Краснеет под указателем"),
                Layers(Icon("crossed-swords", 56), new UI.Enlarger(Icon("crossed-swords", 56, 0xFFFFFF).Named("gallery.highlight")))),
            Line(Sample("Smaller in a large window", "Мельче в большом окне"),
                new UI.PPIScaler(RoundButton("cog", 56).Named("gallery.scaled"))))).At(Spot.Middle);
    }

    private static Stack Line(string name, Widget sample) => Row(16, Text(name).Wide(240), sample).Sized(680, 60);
}
