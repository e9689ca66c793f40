using Quillmere.Battle;

namespace Tests.Battle;

/// <summary>The player's side of a battle: the test touches cells and sees what is lit and what is ordered.</summary>
internal sealed class PlayedTurn : ICellLights, IDisposable
{
    private readonly AutoBattle _auto = new();

    public PlayedTurn(string[] troops, string more = "{}", params (int Cell, int Code)[] arena)
    {
        Battle = new(troops, more, arena);
        Grid = new(Battle.Model, this);
        Input = new(Battle.Model, Grid, Battle);
        Controller = new(Battle.Model, Battle, StandIn.For<IWarningMessage>(Warnings), _auto);
        BattleControlInstaller.Bind(Battle.Events, Input, Controller);
    }

    public PlayedBattle Battle { get; }
    public GridController Grid { get; }
    public BattleStateMachine Input { get; }
    public BattleController Controller { get; }
    public List<string> Warnings { get; } = [];
    public CellLights Lights { get; private set; } = new();
    public (int Cell, int Radius)? Area { get; private set; }
    public int Flashes { get; private set; }
    public int? Choice { get; set; }
    public int? Acting { get; set; }

    /// <summary>What was sent since the last look.</summary>
    public string Orders => PlayedBattle.Take(Battle.Sent);

    /// <summary>The server gives the word to a troop.</summary>
    public void HandOver(string troop) => Battle.Push("Battle.ActiveTroopUpdated", PlayedBattle.TurnOf(troop));

    public void Light(CellLights lights) => (Lights, Area) = (lights, null);
    public void ShowArea(int cell, int radius) => Area = (cell, radius);
    public void Flash() => Flashes++;
    public void Dispose() => Battle.Dispose();
}
