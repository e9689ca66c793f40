/*
 * Plays server messages about spells, effects and stances into a watched battle and checks what
 * its view shows, for how long, and that nothing remains afterwards. Wound, Effect and Added write
 * the pieces of JSON, Cast wraps them as the actions of one spell, and End reports the removal of
 * an effect by its id. Nothing happens until time goes on, so the tests alternate between pushing
 * a message, letting time run with Rest or Pass, and looking at lights, tints and covers.
 */
using System.Text.Json.Nodes;
using Microsoft.Xna.Framework;
using QMNet;

namespace Tests.Battle;

public sealed class SpellTests
{
    private const string OnSpider = """{"troopId":"spider"}""", OnOrc = """{"troopId":"orc"}""", OnCell = """{"cellIndex":45}""";

    /// <summary>
    /// The ids come from the practice server's embedded spell list, so a spell added there is
    /// tested without a change here. The last id is in no list and stands for a spell the view has
    /// never heard of.
    /// </summary>
    public static TheoryData<string> Spells
    {
        get
        {
            using var spells = typeof(Practice.PracticeServer).Assembly.GetManifestResourceStream("spells.json")!;
            return [.. JsonNode.Parse(spells).Items().Select(spell => spell.Text("id")), "unheard-of"];
        }
    }

    /// <summary>
    /// The value is what is left of the troop and not the loss: 200 for a spider that began with
    /// 250 shows as -50.
    /// </summary>
    private static string Wound(string troop, int left) => $$"""{"$type":"Battle.TroopBiomassUpdated","troopId":"{{troop}}","value":{{left}}}""";
    private static string Effect(string type, string id, string target) => $$"""{"effectId":"{{id}}","effectType":"{{type}}","target":{{target}} }""";
    private static string Added(string type, string id, string target) => $$"""{"$type":"Battle.EffectAdded","effect":{{Effect(type, id, target)}}}""";

    private static void Cast(WatchedBattle battle, string spell, params string[] actions) =>
        battle.Push("Battle.Spelled", $$"""{"fxId":"{{spell}}","participantId":{"heroId":"own"},"actions":[{{string.Join(',', actions)}}]}""");

    /// <summary>
    /// Only the id is sent, so the view itself has to remember which troop or cell the effect was
    /// on.
    /// </summary>
    private static void End(WatchedBattle battle, string id) =>
        battle.Push("Battle.TroopActed", $$"""{"actions":[{"$type":"Battle.EffectRemoved","effect":{"effectId":"{{id}}"} }]}""");

    /// <summary>Also when somebody falls, jumps elsewhere, or is unknown meanwhile.</summary>
    [Theory, MemberData(nameof(Spells))]
    public void A_spell_shows_each_number_once_and_leaves_nothing_behind(string spell) => WatchedBattle.Play(["Rider 41", "spider 45", "orc 56"], battle =>
    {
        var (view, seen) = (battle.View, new List<long>());
        view.BiomassChanged += (_, change) => seen.Add(change);
        // One cast holds the awkward cases together: the spider is hurt, jumps to 36 and gets an
        // effect, the orc falls before its effect is added, one effect lies on a bare cell, and
        // "nobody" is in no troop list. Only the spider (250 to 200) and the orc (250 to 0) may
        // show a number.
        Cast(battle, spell,
            Wound("spider", 200), """{"$type":"Battle.TroopCellIndexUpdated","troopId":"spider","value":36}""", Added(spell, "a", OnSpider),
            Wound("orc", 0), Added(spell, "b", OnOrc), Added(spell, "c", OnCell), Added(spell, "d", """{"troopId":"nobody"}"""), Wound("nobody", 1));
        Assert.True(battle.Rest() < 6);
        Assert.Equal([-50, -250], seen);
        Assert.Equal(36, view.BattleGrid.PositionToIndex(view.Find("spider")!.View.Position));
        battle.Pass(5);
        // The effects on the fallen orc and on the unknown troop are ended too, which must do no
        // harm.
        foreach (var id in "abcd") End(battle, $"{id}");
        battle.Pass(5);
        Assert.Empty(battle.Spells);
        var spider = view.Find("spider")!.View.Piece;
        Assert.Equal((0, Color.White, 0, default), (view.Lights.Count, spider.Tint, spider.Cover.Tint.A, view.Arena!.Board.Camera.Jolt));
    });

    [Fact]
    public void Ice_stays_on_each_as_long_as_his_own_effect_and_on_others_as_long_as_any() => WatchedBattle.Play(
        ["Rider 41", "spider 45", "orc 56", "troll 67"], battle =>
    {
        bool[] Frozen() => [.. new[] { "spider", "orc", "troll" }.Select(name => battle.View.Find(name)!.View.Piece.Cover.Tint.A > 0)];
        // The spider is hit but gets no effect of its own, unlike the orc with "a" and the troll
        // with "b".
        Cast(battle, "ice", Wound("spider", 200), Added("ice", "a", OnOrc), Added("ice", "b", """{"troopId":"troll"}"""));
        battle.Rest();
        battle.Pass(2);
        Assert.Equal([true, true, true], Frozen());
        // Without "a" the orc thaws, as that was its own effect. The spider has none of its own
        // and stays frozen as long as "b" lasts on the troll.
        End(battle, "a");
        battle.Pass(1);
        Assert.Equal([true, false, true], Frozen());
        End(battle, "b");
        battle.Pass(.1); // in the middle of thawing it is frozen anew
        Cast(battle, "ice", Wound("spider", 190), Added("ice", "c", OnSpider));
        battle.Rest();
        battle.Pass(2);
        Assert.Equal([true, false, false], Frozen());
    });

    [Fact]
    public void A_spell_without_leader_or_target_does_at_once_what_it_does() => WatchedBattle.Play(["Rider 41", "spider 45"], battle =>
    {
        // Written out by hand because Cast always names a participant, and here there must be
        // none.
        battle.Push("Battle.Spelled", $$"""{"fxId":"fire","actions":[{{Wound("spider", 200)}}]}""");
        battle.Pass(.04);
        Assert.Equal(200, battle.View.Find("spider")!.Biomass);
        Cast(battle, "ice", """{"$type":"Battle.TroopCellIndexUpdated","troopId":"Rider","value":52}""");
        // No actions at all: the list is empty, and the spell must still come to its end.
        Cast(battle, "tranquility");
        battle.Rest();
        Assert.Equal(52, battle.View.BattleGrid.PositionToIndex(battle.View.Find("Rider")!.View.Position));
        Assert.Empty(battle.Spells);
    });

    [Fact]
    public void What_lasts_goes_on_slowly_while_nothing_else_moves() => WatchedBattle.Play(["Rider 41", "spider 45"], battle =>
    {
        var paintings = 0;
        // The type serves as the id as well, so that End can later name "shield".
        foreach (var spell in new[] { "fire-ring", "shield", "blizzard" }) battle.View.AddEffect(new(JsonNode.Parse(Effect(spell, spell, OnSpider))));
        battle.Push("Battle.DefensiveStanceUpdated", """{"troopId":"Rider","isDefensive":true}""");
        battle.View.Arena!.Board.Changed += () => paintings++;
        battle.Pass(1);
        Assert.True(paintings > 10);
        battle.Pass(9);
        paintings = 0;
        battle.Pass(10);
        // That is 2 to 4 paintings for each unit of time, against more than 10 while an effect is
        // new or is just going away. The count was set to zero after the beginning had passed, so
        // that it does not weigh in.
        Assert.InRange(paintings, 20, 40);
        paintings = 0;
        End(battle, "shield");
        battle.Pass(1);
        Assert.True(paintings > 10);
    });

    [Fact]
    public void The_newest_word_about_a_stance_counts() => WatchedBattle.Play(["Rider 41", "spider 45"], battle =>
    {
        void Stand(bool value) => battle.Push("Battle.DefensiveStanceUpdated", $$"""{"troopId":"Rider","isDefensive":{{(value ? "true" : "false")}}}""");
        void Hurt(int left)
        {
            battle.View.ShowNumber("Rider", left);
            battle.Pass(.1);
        }
        Stand(true);
        battle.Pass(.2);
        Stand(false);
        // No time passes between the two words, so the light is called off and wanted again at
        // once; in the end there must be one light, neither none nor two.
        Stand(true);
        battle.Pass(5);
        Assert.Equal(1, battle.View.Lights.Count);
        Hurt(200);
        Assert.Equal(2, battle.View.Lights.Count); // it flashes
        Stand(false);
        battle.Pass(3);
        Assert.Equal(0, battle.View.Lights.Count);
        Hurt(150);
        Assert.Equal(0, battle.View.Lights.Count);
        Stand(true);
        // The troop loses its last while the light of the new stance has only begun, and that
        // light must go with it.
        Hurt(0);
        battle.Pass(5);
        Assert.Equal(0, battle.View.Lights.Count);
    });
}
