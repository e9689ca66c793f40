using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>What people have to say when they are spoken to; the hero hears it as long as he stands before them.</summary>
public sealed class Greeting(Piece piece, string text) : Component
{
    private const float Radius = .6f, ReadingTime = 6;
    private const int Width = 210;
    /// <summary>Above the button, and above a visiting hero, who is taller than people.</summary>
    private const int Gap = 54;

    private BoardSigns _signs = null!;
    private Widget? _bubble;
    private Routine? _reading;

    public void Say()
    {
        Hush();
        _bubble = _signs.Over(piece, Paragraph(text, Width, TextStyle.Ink).Centred().On(Skin.Parchment, 14, 9), Gap);
        _reading = Run(Read());
    }

    protected override void OnCreate()
    {
        _signs = Object.FindUp<MapSigns>()!.Signs;
        Life.Add(Object.FindUp<Map>()!.Watch(piece, Radius, isNear =>
        {
            if (!isNear) Hush();
        }));
    }

    private void Hush()
    {
        _reading?.Stop();
        if (_bubble != null) _signs.Remove(_bubble);
        _bubble = null;
    }

    private IEnumerator Read()
    {
        yield return new Wait(ReadingTime);
        Hush();
    }
}
