/*
 * Builds the messages a player sends during a battle. Each class passes its message name to
 * Packet, which stores it as "$type", and adds its arguments under the keys the server receives.
 * Building one sends nothing; it still has to be handed to a SendPacket method.
 */
namespace QMNet.Packets.Battle;

public sealed class Accept() : Packet("Battle.Accept");

public sealed class ActivateAI() : Packet("Battle.ActivateAI");

public sealed class ActivateDefensiveState : Packet
{
    public ActivateDefensiveState(string id) : base("Battle.ActivateDefensiveStance") => AddField("troopId", id);
}

public sealed class Attack : Packet
{
    public Attack(string troopId, int targetCellInd) : base("Battle.Attack") => AddField("troopId", troopId).AddField("cellIndex", targetCellInd);
}

public sealed class Cancel() : Packet("Battle.Cancel");

public sealed class MoveAndAttack : Packet
{
    public MoveAndAttack(string id, int moveCell, int attackCell) : base("Battle.MoveAndAttack") =>
        AddField("troopId", id).AddField("moveIndex", moveCell).AddField("attackIndex", attackCell);
}

public sealed class MoveTroop : Packet
{
    public MoveTroop(string id, int cell) : base("Battle.MoveTroop") => AddField("troopId", id).AddField("cellIndex", cell);
}

public sealed class Retreat : Packet
{
    public Retreat(bool safe) : base("Battle.Retreat") => AddField("isSafe", safe);
}

public sealed class Spell : Packet
{
    /// <summary>Without a target the cell is below 0 or the troop empty.</summary>
    public Spell(string name, int cell, string troopId) : base("Battle.Spell")
    {
        AddField("spellId", name);
        // Cell 0 is a real cell, so only negative values are left out: cell 0 with an empty
        // troopId sends cellIndex 0 and no troopId key.
        if (cell >= 0) AddField("cellIndex", cell);
        if (!string.IsNullOrEmpty(troopId)) AddField("troopId", troopId);
    }
}

public sealed class SubmitMessage : Packet
{
    /// <summary>
    /// PacketText decides on the quotes: a message of 42 or true goes out bare, while 007 stays
    /// quoted.
    /// </summary>
    public SubmitMessage(string msg) : base("Chat.SubmitMessage") => AddField("message", msg);
}

public sealed class SwitchTurn() : Packet("Battle.SwitchTurn");
