using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>
/// A chart as a picture, whole and as large as there is room. Until it is there one sees that it will come; a folded map
/// stands for one that cannot be had.
/// </summary>
public sealed class ChartPicture : Pile
{
    private readonly MapManager _charts;
    private readonly ChartView _view;
    private readonly WaitingSign _waiting;
    private readonly Drawn _none;
    private string _key = "";

    public ChartPicture(MapManager charts, int width, int height)
    {
        this.Sized(width, height);
        _charts = charts;
        _view = new(width, height, isFitted: true);
        Widgets.Add(_view);
        Widgets.Add(_waiting = new WaitingSign().At(Spot.Middle));
        Widgets.Add(_none = Icon("treasure-map", height / 2, 0xA08050).At(Spot.Middle));
        Show("");
    }

    /// <summary>The chart has come: now there are cells for marks.</summary>
    public event Action<ChartView>? Loaded;

    public void Show(string key)
    {
        _key = key;
        _view.Clear();
        (_waiting.Visible, _none.Visible) = (false, false);
        if (key == "") return;
        if (_charts.Find(key) is { } known)
        {
            Put(known);
            return;
        }
        _waiting.Visible = true;
        _charts.Request(key, chart => { if (_key == key) Put(chart); }, () => { if (_key == key) (_waiting.Visible, _none.Visible) = (false, true); });
    }

    private void Put(Chart chart)
    {
        _waiting.Visible = false;
        _view.Show(chart);
        Loaded?.Invoke(_view);
    }
}
