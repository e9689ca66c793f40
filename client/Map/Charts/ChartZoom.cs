using Microsoft.Xna.Framework;

namespace StrategicalMap;

/// <summary>
/// How a chart lies beneath its frame: how large, and where its middle is as seen from that of the frame. It never shows
/// less than it can.
/// </summary>
/// <param name="frame">What is seen at once.</param>
public sealed class ChartZoom(Vector2 frame)
{
    public const float zoomMin = 1, zoomMax = 3;

    private Vector2 _size;

    public event Action? Changed;

    public float Value { get; private set; } = zoomMin;
    public Vector2 Place { get; private set; }

    /// <param name="size">Of the whole chart at the smallest zoom.</param>
    public void SetSize(Vector2 size)
    {
        _size = size;
        Put(Place);
    }

    /// <summary>Brings a point of the chart, counted from its middle at the smallest zoom, to the middle of the frame.</summary>
    public void CenterMapTo(Vector2 point) => Put(-point * Value);

    public void Drag(Vector2 way) => Put(Place + way);

    /// <summary>Zooms, and draws the chart a little toward the pointer.</summary>
    /// <param name="pointer">Counted from the middle of the frame.</param>
    public void OnZoom(Vector2 pointer, float delta)
    {
        var (before, start) = (Value, Place);
        var point = (pointer - start) / before;
        Value = Math.Clamp(before + delta, zoomMin, zoomMax);
        Put(Vector2.Lerp(start, -point, Math.Min(1, Math.Abs(before - Value))) * (Value / before));
    }

    private void Put(Vector2 place)
    {
        var most = Vector2.Max(Vector2.Zero, (_size * Value - frame) / 2);
        Place = Vector2.Clamp(place, -most, most);
        Changed?.Invoke();
    }
}
