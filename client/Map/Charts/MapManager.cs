using Engine;
using Engine.Loop;
using Engine.Widgets;
using QMNet.AssetLoad;

namespace StrategicalMap;

/// <summary>The drawn map of a location.</summary>
public sealed record Chart(ScaledPicture Picture, int Columns, int Rows);

/// <summary>Draws the charts of locations, each once as long as the program runs, and keeps them.</summary>
public sealed class MapManager(VersionManager versions, SharedBundles shared)
{
    private readonly Dictionary<string, Task<Chart>> _coming = [];
    private readonly Dictionary<string, Chart> _charts = [];

    /// <summary>What is there can be shown at once; else it is asked for with <see cref="Request"/>.</summary>
    public Chart? Find(string key) => _charts.GetValueOrDefault(key);

    /// <summary>Ends with just one call. One that failed is fetched anew when it is next asked for.</summary>
    public async void Request(string key, Action<Chart> onSuccess, Action onFail)
    {
        Chart? chart = null;
        try { chart = await Get(key); }
        catch (Exception error)
        {
            var why = error is BundleException ? error.Message : error.GetType().Name;
            Log.Warning($"The chart of \"{(AssetId.IsSafe(key) ? key : "?")}\" cannot be drawn: {why}");
        }
        if (chart != null) onSuccess(_charts[key] = chart);
        else onFail();
    }

    private Task<Chart> Get(string key) =>
        _coming.GetValueOrDefault(key) is { IsFaulted: false, IsCanceled: false } known ? known : _coming[key] = Make(key);

    private async Task<Chart> Make(string key)
    {
        if (!AssetId.IsSafe(key) || key.Contains('.')) throw new BundleException("This is no name of a chart.");
        var url = AssetLoaderFactory.Url;
        await versions.Init(url, AssetLoaderFactory.ManifestFile);
        var bundle = $"minimaps/{key}_minimap";
        var names = versions.Dependencies(bundle);
        try
        {
            var legends = await Task.WhenAll(names.Select(name => shared.Take(name, end => versions.Fetch(url, name, cancelled: end))));
            var data = await versions.Fetch(url, bundle);
            return await Task.Run(() =>
            {
                var ground = DrawnGround.Read(data, legends);
                return new Chart(new(new ChartPainter(ground, key).Paint()), ground.Width, ground.Height);
            }).Counted();
        }
        finally
        {
            foreach (var name in names) shared.Release(name);
        }
    }
}
