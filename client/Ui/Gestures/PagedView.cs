/*
 * Joins a HorizontalScrollSnap, which works out where the content is, to the widgets that show it.
 * Pulls, side buttons and marks all change the snap, and Run then starts a routine that advances
 * it each frame and copies its position to the row of pages. The routine ends when nothing is
 * dragged or moving, so a resting view costs no work.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Pages of one size, turned by pulling, with buttons at the sides and a mark for each page below.</summary>
public sealed class PagedView
{
    private const int Mark = 20;
    private readonly GameLoop _loop;
    private readonly Engine.Widgets.Stack _pages;
    private bool _isRunning;

    public PagedView(GameLoop loop, int width, int height, params Widget[] pages)
    {
        _loop = loop;
        // The snap counts in page widths, so the row below has no gaps and each page has exactly
        // this width: at 300, the third page rests at -600.
        Snap = new(pages.Length, width);
        Frame frame;
        var marks = new Choice();
        var several = pages.Length > 1;
        Widget = Column(10,
            Row(8,
                several ? RoundButton("previous-button", 34, Snap.PreviousScreen).Named("pages.previous") : null,
                new Frame { ClipToBounds = true }.Sized(width, height).As(out frame),
                several ? RoundButton("next-button", 34, Snap.NextScreen).Named("pages.next") : null),
            several ? Row(6, pages.Select(_ => MakeMark())).At(Spot.Top) : null);
        frame.Widgets.Add(_pages = Row(0, pages.Select(page => Layers(page).Sized(width, height))));

        var drag = new PointerDrag(frame);
        drag.Began += _ => Snap.BeginDrag();
        drag.Moved += way => { Snap.Drag(way.X); Run(); };
        drag.Ended += _ => Snap.EndDrag();
        // Set before the subscription below, so that marking the first page does not ask the snap
        // to move.
        if (several) marks.Selected = 0;
        marks.Changed += Snap.DisplayScreen;
        // DisplayScreen sets its target before it raises this event, so the routine started here
        // finds the snap moving.
        Snap.ScreenChanged += screen => { marks.Selected = screen; Run(); };

        Toggle MakeMark() => marks.Add(new(t => Skin.Tick(true, t.IsOn, t.IsMouseInside)) { StaysOn = true }).Sized(Mark, Mark);
    }

    public Widget Widget { get; }
    public HorizontalScrollSnap Snap { get; }

    private void Run()
    {
        // A second routine beside the first would advance the snap twice in a frame.
        if (!_isRunning) _loop.Routines.Run(Move());
    }

    private IEnumerator Move()
    {
        // Advance is also called while the finger holds, since the snap counts those frames to
        // recognise a quick pull.
        for (_isRunning = true; Snap.IsDragged || Snap.IsMoving; Snap.Advance(_loop.Delta))
        {
            _pages.Left = (int)MathF.Round(Snap.Position);
            yield return null;
        }
        // The last Advance puts the snap on its target and ends the loop before that place is
        // drawn, so it is copied once more.
        _pages.Left = (int)MathF.Round(Snap.Position);
        _isRunning = false;
    }

    /// <summary>Can be pulled anywhere.</summary>
    private sealed class Frame : Pile
    {
        public override bool InputFallsThrough(Point place) => false;
    }
}
