using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Myra.Graphics2D;
using Myra.Graphics2D.UI;

namespace Engine.Widgets;

/// <summary>
/// Draws a half faded panel as one picture. Each widget fading by itself would let the panel's own ground shine through its
/// texts and buttons.
/// </summary>
internal static class Fading
{
    /// <summary>Seconds after which nothing seems to fade any more.</summary>
    private const double LongestUnused = 2;

    private static RenderTarget2D? _sheet;
    private static double _used;
    private static bool _isDrawing;

    public static bool Needs(Widget widget) => !_isDrawing && widget.Opacity is > 0 and < 1 && widget is Container { Widgets.Count: > 0 };

    /// <summary>A picture of the whole window is much to keep for nothing.</summary>
    public static void Tidy()
    {
        if (_sheet == null || Screen.Now - _used < LongestUnused) return;
        _sheet.Dispose();
        _sheet = null;
    }

    public static void Render(RenderContext context, Widget widget)
    {
        var device = Sheets.Device;
        var view = device.Viewport;
        if (_sheet is not { IsDisposed: false } || _sheet.Width != view.Width || _sheet.Height != view.Height)
        {
            _sheet?.Dispose();
            _sheet = new(device, view.Width, view.Height);
        }
        _used = Screen.Now;
        var (seen, opacity, around) = (context.Scissor, widget.Opacity, context.Opacity);
        // Only the widget's own place: a name on the map would else cost as much as the whole map.
        var place = Rectangle.Intersect(seen, context.AreaOf(widget));
        var before = device.GetRenderTargets();
        // What is drawn already must still be there afterwards.
        device.PresentationParameters.RenderTargetUsage = RenderTargetUsage.PreserveContents;
        context.End();
        device.SetRenderTarget(_sheet);
        device.Clear(Color.Transparent);
        context.Begin();
        context.Scissor = place;
        (_isDrawing, widget.Opacity, context.Opacity) = (true, 1, 1);
        try { widget.Render(context); }
        finally
        {
            (_isDrawing, widget.Opacity, context.Opacity) = (false, opacity, around);
            context.End();
            device.SetRenderTargets(before);
            context.Begin();
            context.Scissor = seen;
        }
        context.Lay(_sheet, place, Color.White * opacity);
    }
}
