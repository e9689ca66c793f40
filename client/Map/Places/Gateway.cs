using Engine.Scenes;
using UI;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

/// <summary>A place that can be entered: whoever comes near gets a button for it.</summary>
public abstract class Gateway(string icon, string name) : Component
{
    private const float Radius = 1;
    private const int ButtonSize = 46;

    private Widget? _button;

    protected Doorway Doorway { get; private set; } = null!;

    protected abstract void Enter();

    protected override void OnCreate() => Life.Add(Object.FindUp<Map>()!.Watch(Object.Get<PlacePiece>()!.Piece, Radius, SetNear));

    private void Initialize(Doorway doorway) => Doorway = doorway;

    private void SetNear(bool isNear)
    {
        var signs = Object.FindUp<MapSigns>()!.Signs;
        if (isNear) _button = signs.Over(Object.Get<PlacePiece>()!.Piece, RoundButton(icon, ButtonSize, Enter, Say(name)).Named(name));
        else if (_button != null) signs.Remove(_button);
    }
}

/// <summary>A city on the map. The server opens the gate; the map then leaves for the city.</summary>
public sealed class CastleBehaviour(string id) : Gateway("castle", "castle.enter")
{
    public void EnterTheCity() => Doorway.Enter(id);

    protected override void Enter() => EnterTheCity();
}

/// <summary>Villages and camps have barracks inside, which open by themselves.</summary>
public sealed class VillageGate(string id) : Gateway("village", "village.enter")
{
    protected override void Enter() => Doorway.Enter(id);
}

public sealed class Portal(string portalId) : Gateway("magic-portal", "portal.enter")
{
    public void DoTeleport() => Doorway.Enter(portalId, () => UIManager.GetComponent<TeleportDialog>()?.Show(inCity: false));

    protected override void Enter() => DoTeleport();
}

public class DungeonEntrance(string dungeonId) : Gateway("dungeon-gate", "dungeon.enter")
{
    public void DoTeleport() => Doorway.Enter(dungeonId, () => UIManager.GetComponent<Dungeon.DungeonDialog>()?.Show(IsPersonal));

    protected virtual bool IsPersonal => false;
    protected override void Enter() => DoTeleport();
}

/// <summary>Behind it everybody is alone.</summary>
public sealed class PersonalDungeonEntrance(string dungeonId) : DungeonEntrance(dungeonId)
{
    protected override bool IsPersonal => true;
}
