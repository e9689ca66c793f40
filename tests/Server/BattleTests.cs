/*
 * Plays battles on a practice server started anew in each test, and checks what a client is told
 * about them. A test signs in a guest, opens its bus and then mostly goes through Open, which
 * returns the battle's socket together with a BattleCopy reading from it. Orders go out on the
 * socket and answers are read through the copy, whose state moves on as Until reads messages. What
 * outlasts the battle, such as mana, troops and crystals, is checked on the bus or in the hero's
 * state afterwards. Some tests steer the server with console commands to bring about what chance
 * would not.
 */
using System.Text.Json.Nodes;
using Practice;

namespace Tests.Server;

public class BattleTests
{
    /// <summary>Faster than a player could want, since nobody looks on.</summary>
    private const double Pace = 200;

    /// <summary>
    /// With IsAuto set nobody has to send orders, so the test only reads until the end.
    /// </summary>
    [Fact]
    public async Task Battle_is_told_so_that_a_client_can_follow()
    {
        await using var server = await PracticeServer.Start(new(Pace: Pace, IsAuto: true));
        await using var player = await Player.Guest(server.Address, "Watcher");
        var bus = await player.Bus();
        var copy = await Enter(player);
        // A cell is row times ten plus column, and rocks may lie only in columns 3 to 6 of rows 1
        // to 8. Cell 44 is allowed, while 42 (column 2) and 5 (row 0) are not. The offending cells
        // are collected, so that a failure shows them.
        Assert.Equal([], Enumerable.Range(0, 100).Where(c => copy.Rocks.Contains(c) && (c % 10 is < 3 or > 6 || c / 10 is 0 or 9)));
        var result = await copy.Until("Battle.Finished");
        Assert.Equal("win", $"{result["status"]}");
        // Every troop is named again at the end, in the same order and even if it lost nobody.
        // Only slot and unit are compared here, not the counts.
        Assert.Equal(Listed("initialTroops"), Listed("lostTroops"));
        await bus.Next("HeroEvents.BattleFinished");

        IEnumerable<string> Listed(string troops) => result[troops]!.AsArray().Select(t => $"{t!["slotId"]}{t["unitId"]}");
    }

    [Fact]
    public async Task Player_wins_by_orders_and_wrong_ones_change_nothing()
    {
        await using var server = await PracticeServer.Start(new(Pace: Pace));
        await using var player = await Player.Guest(server.Address, "Captain");
        await player.Bus();
        var (line, copy) = await Open(player);
        // Proves at the end that refusals were really met; a run without any would otherwise pass.
        var refused = 0;
        // The result stays null until the copy has read Battle.Finished.
        while (copy.Result == null)
        {
            // On the enemy's turn there is nothing to order. The next turn may be the enemy's
            // again, or the battle may be over, so both conditions are checked afresh.
            if (!copy.ActiveTroop.IsOwn)
            {
                await copy.Until("Battle.ActiveTroopUpdated", "Battle.Finished");
                continue;
            }
            var active = copy.Active;
            // The orders are made lazily, one for each step, from the copy as it is then. A
            // refusal changes nothing on the field, so the rest of the list still fits, and the
            // break drops it once an order is accepted.
            foreach (var order in Orders(copy))
            {
                await line.Send(order);
                // Each order must be answered by one of these before the next is sent. An accepted
                // one shows itself by the next turn or the end of the battle, a refused one by
                // InvalidCommand.
                var answer = await copy.Until("Battle.InvalidCommand", "Battle.ActiveTroopUpdated", "Battle.Finished");
                if ($"{answer["$type"]}" != "Battle.InvalidCommand") break;
                Assert.NotEmpty($"{answer["message"]}");
                Assert.Equal(active, copy.Active);
                refused++;
            }
        }
        Assert.Equal("win", $"{copy.Result["status"]}");
        Assert.True(refused > 0);
    }

    [Fact]
    public async Task Turn_goes_on_without_its_player_who_then_comes_back_to_the_same_field()
    {
        await using var server = await PracticeServer.Start(new(Pace: Pace, TurnTime: .5));
        await using var player = await Player.Guest(server.Address, "Dreamer");
        await player.Bus();
        var (line, copy) = await Open(player);
        var turns = 0;
        // Ends on the second own turn. The first is given up by an order (turns goes from 0 to 1);
        // on the second nothing is sent (1 to 2), so the wait is over only if the server moves on
        // when TurnTime runs out. Enemy turns are not counted, for the && stops before the
        // increment.
        while (turns < 2)
        {
            if (copy.ActiveTroop.IsOwn && turns++ == 0) await line.Send("""{"$type":"Battle.SwitchTurn"}""");
            await copy.Until("Battle.ActiveTroopUpdated");
        }
        while (!copy.ActiveTroop.IsOwn) await copy.Until("Battle.ActiveTroopUpdated");
        // Connects a second time, with the battle taken from the hero's state as a returning
        // client would find it. It is done on an own turn, when no troop moves without an order,
        // so that both copies can be compared.
        var again = await BattleCopy.Of(await player.Fight((await player.Send("GET", player.HeroPath + "/state"))["battle"]!), player.HeroId);
        Assert.Equal(copy.Active, again.Active);
        Assert.Equal(copy.Troops, again.Troops);
    }

    [Fact]
    public async Task New_hero_casts_the_spell_of_its_class_once_a_round()
    {
        await using var server = await PracticeServer.Start(new(Pace: Pace));
        await using var player = await Player.Guest(server.Address, "Novice");
        var bus = await player.Bus();
        var (line, copy) = await Open(player);
        // A new hero has exactly one spell, and Assert.Single both checks that and hands it over.
        var spell = Assert.Single(copy.Me["spells"]!.AsArray())!;
        while (!copy.ActiveTroop.IsOwn) await copy.Until("Battle.ActiveTroopUpdated");
        var active = copy.Active;
        // The spell is aimed at the cell of the active troop itself. The order takes the spell's
        // id, while the server later tells its typeId.
        var order = $$"""{"$type":"Battle.Spell","spellId":"{{spell["id"]}}","cellIndex":{{copy.ActiveTroop.Cell}},"troopId":"{{active}}"}""";
        await line.Send(order);
        // Reckoned from what the copy shows before ManaUpdated is read: with 10 mana and a cost of
        // 4 it would be 6.
        var left = copy.Me["mana"]!.GetValue<int>() - spell["mana"]!.GetValue<int>();
        Assert.Equal(left, (await copy.Until("Battle.ManaUpdated"))["value"]!.GetValue<int>());
        Assert.Equal($"{spell["typeId"]}", $"{(await copy.Until("Battle.Spelled"))["spellId"]}");
        // The very same order again in the same turn must be refused and must not cost the troop
        // its turn.
        await line.Send(order);
        await copy.Until("Battle.InvalidCommand");
        Assert.Equal(active, copy.Active);
        await line.Send("""{"$type":"Battle.Retreat","isSafe":false}""");
        // The mana spent in battle is gone from the hero afterwards too. The condition lets other
        // values pass by.
        await bus.Next("HeroEvents.ManaUpdated", m => m["value"]!.GetValue<int>() == left);
    }

    [Fact]
    public async Task Every_spell_can_be_seen_and_what_it_leaves_ends()
    {
        await using var server = await PracticeServer.Start(new(Pace: Pace));
        await using var player = await Player.Guest(server.Address, "Adept");
        await player.Bus();
        // Drops the final dot and the first two words of the reply, then the commas: "one two
        // heal, lightning." would give heal and lightning.
        var spells = server.Command("cast ?").Trim('.').Split(' ')[2..].Select(s => s.Trim(',')).ToArray();
        // Guards the loop below, which would prove little if the reply were read wrongly and gave
        // few names.
        Assert.True(spells.Length >= 13);
        var (line, copy) = await Open(player);
        server.Command("cast whirlwind 44");
        Assert.Empty((await copy.Until("Battle.Spelled"))["actions"]!.AsArray()); // nobody stands there, and the caster waits for it
        server.Command("cast lightning enemy"); // or there would be nobody to heal
        await copy.Until("Battle.Spelled");
        // Spells at odd places in the list are cast with the word enemy, the others without it.
        // Each must be seen before the next is cast, or the answers could not be told apart.
        foreach (var (index, spell) in spells.Index())
        {
            Assert.Equal("done", server.Command($"cast {spell}{(index % 2 == 0 ? "" : " enemy")}"));
            var seen = await copy.Until("Battle.Spelled");
            Assert.Equal(spell, $"{seen["fxId"]}");
            Assert.NotEmpty(seen["actions"]!.AsArray());
            // The line break before the key and the equals sign after it make the whole key match,
            // so that spells.name.healing= would not pass for heal.
            foreach (var language in new[] { "en", "ru" })
                Assert.Contains($"\nspells.name.{spell}=", (await player.Send("GET", $"/lang/{language}")).GetValue<string>());
        }
        // Something must be left to wear off, or the loop below would be skipped.
        Assert.NotEmpty(copy.Effects);
        while (copy.Effects.Count > 0)
        {
            // Kept alive, or the battle would end before the spells do.
            server.Command("cast heal");
            server.Command("cast heal enemy");
            // Only own turns have to be ended by an order; the enemy's pass without one.
            if (copy.ActiveTroop.IsOwn) await line.Send("""{"$type":"Battle.SwitchTurn"}""");
            await copy.Until("Battle.ActiveTroopUpdated");
        }
        // Bounds how long the effects lasted: the last is gone by the fourth round.
        Assert.InRange(copy.Rounds, 1, 4);
    }

    [Fact]
    public async Task Fallen_of_a_lost_battle_can_be_bought_back_once()
    {
        await using var server = await PracticeServer.Start(new(Pace: Pace, IsAuto: true));
        await using var player = await Player.Guest(server.Address, "Unlucky");
        var bus = await player.Bus();
        var map = (await player.EnterMap()).Map;
        // WalkTo is awaited inside the text, so the hero has arrived before the order to enter is
        // sent.
        await map.Send($$"""{"$type":"Reflection.EnterCity","cityId":"{{await player.WalkTo(map, "World.Hire")}}"}""");
        await bus.Next("HeroEvents.CityEntered");
        // Gives the hero a reserve, from which the gaps left by the battle can be filled.
        await player.Send("POST", player.HeroPath + "/update-reserve", """{"units":{"peasant":3}}""");
        await map.Send("""{"$type":"Reflection.LeaveCity"}""");
        // Both counts are taken after the hiring and before the attack, since everything below is
        // measured against them.
        var (before, reserve) = (await Troops(), await Reserve());
        server.Command("attack sure");
        var copy = await BattleCopy.Of(await player.Fight(await map.Next("Reflection.HeroIsAttacked")), player.HeroId);
        var result = await copy.Until("Battle.Finished");
        var end = await bus.Next("HeroEvents.BattleFinished");
        Assert.Equal(("loss", "true"), ($"{result["status"]}", $"{end["relocateToCity"]}"));
        // Some have come from the reserve in their place.
        Assert.True(await Reserve() < reserve);
        // Nobody vanishes or appears beyond the losses: with 10 troops, 3 in reserve and 5 lost,
        // troops and reserve must come to 8 together.
        Assert.Equal(before + reserve - result["lostTroops"]!.AsArray().Sum(t => t!["count"]!.GetValue<int>()), await Troops() + await Reserve());
        Assert.True(await Troops() < before);

        await player.Send("POST", player.HeroPath + "/reset-lost-troops", " ");
        // Both events are awaited before the state is read: the first for the payment, the second
        // for the troops.
        await bus.Next("UserEvents.CrystalUpdated");
        await bus.Next("HeroEvents.TroopsUpdated");
        // The reserve is filled up again as well, not only the troops.
        Assert.Equal((before, reserve), (await Troops(), await Reserve()));
        Assert.Equal(400, (await player.Ask("POST", player.HeroPath + "/reset-lost-troops", " ")).Status);

        async Task<int> Reserve() => (await player.Send("GET", player.HeroPath + "/state"))["reserve"]!.AsArray().Sum(t => t!["count"]!.GetValue<int>());

        async Task<int> Troops() =>
            (await player.Send("GET", player.HeroPath + "/state"))["troops"]!.AsArray().Sum(t => t!["count"]!.GetValue<int>());
    }

    [Fact]
    public async Task Safe_retreat_costs_crystals_and_no_troops()
    {
        await using var server = await PracticeServer.Start(new());
        await using var player = await Player.Guest(server.Address, "Runner");
        var bus = await player.Bus();
        // Leaves too few crystals for the flight, so that the first attempt is refused and the
        // battle goes on.
        server.Command("crystals -499");
        var (line, copy) = await Open(player);
        const string flight = """{"$type":"Battle.Retreat","isSafe":true}""";
        await line.Send(flight);
        await copy.Until("Battle.InvalidCommand");
        server.Command("crystals 99");
        await line.Send(flight);
        var result = await copy.Until("Battle.Finished");
        Assert.Equal("retreat", $"{result["status"]}");
        // The troops are still listed, each with a loss of zero.
        Assert.All(result["lostTroops"]!.AsArray(), t => Assert.Equal(0, t!["count"]!.GetValue<int>()));
        // The flight takes five crystals, told as a change of minus five. Other changes are passed
        // over.
        await bus.Next("UserEvents.CrystalUpdated", m => m["value"]!.GetValue<int>() == -5);
    }

    /// <summary>
    /// For tests that send no orders and so need only the copy.
    /// </summary>
    private static async Task<BattleCopy> Enter(Player player) => (await Open(player)).Copy;

    /// <summary>
    /// Enters the map, meets "peasant-3" and opens the battle it leads to. The copy reads from the
    /// returned line, so callers send on the line but should take answers from the copy.
    /// </summary>
    private static async Task<(Player.Socket Line, BattleCopy Copy)> Open(Player player)
    {
        var line = await player.Fight(await player.Meet((await player.EnterMap()).Map, "peasant-3"));
        return (line, await BattleCopy.Of(line, player.HeroId));
    }

    /// <summary>What one might wish the active troop to do, the boldest first. The last is always possible.</summary>
    private static IEnumerable<string> Orders(BattleCopy copy)
    {
        // Aims at the troop's own cell, where no enemy stands, so that a refusal comes up even if
        // a later order fits at once.
        yield return Order("Attack", ("cellIndex", copy.ActiveTroop.Cell));
        var enemies = copy.Enemies.Select(e => e.Cell).ToArray();
        foreach (var enemy in enemies) yield return Order("Attack", ("cellIndex", enemy));
        // The cells beside an enemy are one column or one row away: for 34 they are 33, 35, 24 and
        // 44. Only free ones are tried.
        foreach (var enemy in enemies)
            foreach (var beside in new[] { enemy - 1, enemy + 1, enemy - 10, enemy + 10 }.Where(copy.IsFree))
                yield return Order("MoveAndAttack", ("moveIndex", beside), ("attackIndex", enemy));
        yield return Order("MoveTroop", ("cellIndex", 0));
        // Needs no cell, so nothing on the field stands in its way. Without it a turn in which all
        // else was refused would start over with the same list.
        yield return Order("ActivateDefensiveStance");

        // Names the active troop and puts each cell under its own key: Attack with cellIndex 34
        // gives type Battle.Attack, the troopId and "cellIndex":34.
        string Order(string type, params (string Key, int Cell)[] cells)
        {
            var order = new JsonObject { ["$type"] = "Battle." + type, ["troopId"] = copy.Active };
            foreach (var (key, cell) in cells) order[key] = cell;
            return order.ToJsonString();
        }
    }
}
