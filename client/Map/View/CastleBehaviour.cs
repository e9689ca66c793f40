/*
 * Shows a button over a city while the own hero is near, and asks the server for entry when it is
 * clicked. The map's triggers call SetNear, which puts the button up or takes it away.
 */
using Engine.Scenes;
using QMNet;
using QMNet.Packets.Reflection;
using UI;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>A city on the map: whoever comes near can enter it.</summary>
public sealed class CastleBehaviour(string id) : Component
{
    /// <summary>
    /// Triggers adds its own reach of 2, so the button appears within 3 of the city, measured on
    /// the ground.
    /// </summary>
    private const float Radius = 1;
    private const int ButtonSize = 46;

    private IReflectionNetManager reflection = null!;
    private Widget? _button;

    /// <summary>The server opens the gate; the map then leaves for the city.</summary>
    public void EnterTheCity()
    {
        UIManager.GetComponent<OuterToggler>()?.SetActive(true);
        reflection.SendPacket(new EnterCity(id));
    }

    protected override void OnCreate()
    {
        var map = Object.FindUp<Map>()!;
        // PlacePiece must be on the object before this component, or there is nothing to read
        // here.
        var piece = Object.Get<PlacePiece>()!.Piece;
        var place = map.ToScene(piece.Place);
        Life.Add(map.Triggers.Add(() => place, Radius, SetNear));
    }

    private void Initialize(IReflectionNetManager reflectionNet) => reflection = reflectionNet;

    /// <summary>
    /// Triggers reports only changes, beginning with a coming near, so a button is never put up
    /// twice in a row.
    /// </summary>
    private void SetNear(bool isNear)
    {
        var signs = Object.FindUp<MapSigns>()!.Signs;
        if (isNear) _button = signs.Over(Object.Get<PlacePiece>()!.Piece, RoundButton("castle", ButtonSize, EnterTheCity, Say("castle.enter")).Named("castle.enter"));
        else if (_button != null) signs.Remove(_button);
    }
}
