using Engine.Boards;
using Engine.Scenes;
using QMAudio;

namespace StrategicalMap;

/// <summary>The land of a location. It is kept while the hero is in a city or in battle, and seen only on the map.</summary>
public sealed class MapLocationHelper(LocationLand land) : Component, ILocationMusic
{
    private SceneObject _view = null!;

    public Board Board => land.Board;
    public MusicTheme musicTheme => land.Music;

    public void Show(bool shown) => _view.SetActive(shown);

    protected override void OnCreate()
    {
        _view = Object.Add("view", active: false);
        _view.Add(new BoardView(Board));
    }

    /// <summary>The view does it too, but only when it was ever shown.</summary>
    protected override void OnDestroy() => Board.Dispose();
}
