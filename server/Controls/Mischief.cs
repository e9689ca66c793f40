/*
 * Adds commands that attack or ban a hero, announce maintenance, and break or feed a hero's open
 * lines. Those about lines pick a Node by its name and ask it for the hero's line. Attack and ban
 * go through the battles and the account instead.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Practice.Battle;
using Practice.Doors;
using Practice.Lines;
using Practice.Map;
using Practice.Saves;

namespace Practice.Controls;

/// <summary>Commands for what players do not wish for: attacks, bans, repairs, lost connections.</summary>
internal sealed class Mischief(Commands commands, EventBus bus, MapNode map, BattleNode battle, Battles battles, Wanderer wanderer, Store store, Pulse pulse) : IFeature
{
    public void Open(Entrance entrance)
    {
        commands.Add("attack", "[sure]", Attack);
        // "ban" alone bans and "ban off" lifts it. The whole account is marked, not only the hero
        // named.
        commands.Add("ban", "[off]", o => store.OwnerOf(o.Hero).IsBanned = o.Switch(0));
        commands.Add("maintenance", "", _ =>
        {
            foreach (var line in bus.Lines) line.Send("WorldEvents.DontWorryBeHappy", new { });
        });
        commands.Add("drop", "bus|map|battle", o => Line(o).Drop());
        commands.Add("deaf", "bus|map|battle SECONDS", o =>
        {
            // Both arguments are read before the line is touched, so a missing number leaves it
            // hearing. The drop later hits this same line, even if the hero has opened another by
            // then.
            var (line, seconds) = (Line(o), o.Number(1));
            line.Deafen();
            pulse.AfterReal(seconds, line.Drop);
        });
        commands.Add("push", "bus|map|battle JSON", Push);
    }

    private void Attack(Order order)
    {
        var hero = order.Hero;
        // The attacker is the wanderer's hero, who has to exist and be free, just like the one
        // attacked.
        if (!battles.IsFree(hero) || wanderer.Hero is not { } attacker || !battles.IsFree(attacker))
            throw new Refusal("practice.command", "One of the two is not free to fight.");
        if (hero.CityId != "") throw new Refusal("practice.command", $"{hero.Name} is in {hero.CityId}, where nobody is attacked.");
        battles.Begin(attacker, hero, order.Word(0, "") == "sure");
    }

    private void Push(Order order)
    {
        try
        {
            // The JSON was split at its spaces and is joined again with single ones, so runs of
            // spaces inside a text shrink and words beginning with @ are lost. Without an open
            // line nothing is parsed or sent.
            Node(order.Word(0)).Of(order.Hero)?.Send(JsonNode.Parse(order.Rest(1))!.ToJsonString(Json.Options));
        }
        catch (JsonException)
        {
            throw new Refusal("practice.command", "This is not JSON.");
        }
    }

    private Line Line(Order order) =>
        Node(order.Word(0)).Of(order.Hero) ?? throw new Refusal("practice.command", "This line is not open.");

    private Node Node(string name) => name switch
    {
        "bus" => bus,
        "map" => map,
        "battle" => battle,
        _ => throw new Refusal("practice.command", "Lines are bus, map and battle."),
    };
}
