/*
 * Casts each spell listed in the practice server's own resource twice in one battle, once for the
 * pilot's leader and once for the enemy's, by posting to the server instead of clicking. Each cast
 * must begin and end on the field before the next is asked for. Then the battle is handed to
 * auto-battle, watched to its result and left.
 */
using System.Text.Json.Nodes;
using Microsoft.Xna.Framework.Graphics;
using QMNet;
using Quillmere.Battle;

namespace Tests.Pilot;

/// <summary>Every spell of the practice server in one real battle, by both leaders; then the troops fight it out by themselves.</summary>
public sealed partial class Campaign
{
    public async Task Enchant(Flight flight)
    {
        _flight = flight;
        var screen = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        flight.Client.Window.Resize(screen.Width, screen.Height);
        flight.Client.Window.Window.Position = default;
        await Duel.Enter(flight, "Rowan");
        await Attack();
        await flight.Until(() => flight.Sees("battle.auto"), "both leaders were seen");
        var view = Find<BattleView>(QM.SceneManagement.SceneNames.Battler)!;
        using var spells = typeof(Practice.PracticeServer).Assembly.GetManifestResourceStream("spells.json")!;
        using var practice = new HttpClient { BaseAddress = new($"http://{LoginAPI.PrimaryUrl}") };
        foreach (var spell in JsonNode.Parse(spells)!.AsArray().Select(spell => $"{spell!["id"]}"))
            foreach (var side in new[] { "", " enemy" })
            {
                if (Battle<BattleModel>().BattleResult != null) throw new InvalidOperationException($"The battle was over before {spell}{side}.");
                using var said = await practice.PostAsync("practice/cast", new StringContent(spell + side));
                Console.WriteLine($"{spell}{side}: {await said.Content.ReadAsStringAsync()}");
                // The start is awaited first: before it nothing moves yet, and the wait for the
                // end could pass at once.
                await flight.Until(() => !view.IsReady, "the leader casts");
                // The pause lets the spell unfold before its picture is taken, which is done once
                // for each spell, from the pilot's side.
                await Task.Delay(1500);
                if (side == "") flight.Picture("spell-" + spell);
                await flight.Until(view.NoAnimationsPlaying, "it has ended");
            }
        await Watch();
        while (Battle<BattleModel>().BattleResult == null) await Task.Delay(500);
        await flight.Until(view.NoAnimationsPlaying, "all is still");
        flight.Picture("spells-end");
        await Leave();
    }
}
