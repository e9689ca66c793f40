/*
 * Checks that the table of looks fits the units, the sounds and the pictures that exist, so that a
 * wrong name or a slow walk is found here and not in a battle. The looks and the names of the
 * sounds are read once and shared by the tests. Some tests go through the units of the practice
 * server, others through the spells and lights of the table itself, and one asks for ids that are
 * not there.
 */
using System.Text.Json.Nodes;
using Engine.Painting;
using Engine.Sound;
using QMNet;
using Quillmere.Battle;

namespace Tests.Battle;

public class LooksTests
{
    private static readonly BattleLooks Looks = BattleLooks.Load();
    private static readonly IEnumerable<string> Sounds =
        Score.Read("effects.txt", File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "tunes", "effects.txt"))).Sections;

    [Fact]
    public void Every_kind_of_troop_can_move_and_walks_as_far_as_it_may_before_its_blow()
    {
        using var units = typeof(Practice.PracticeServer).Assembly.GetManifestResourceStream("units.json")!;
        foreach (var unit in JsonNode.Parse(units).Items())
        {
            var look = Looks.Troop(unit.Text("id"));
            // Neighbouring cells are the square root of 3 apart, so a speed of 5 is a way of 8.66.
            // To cover it in less than 2.9 seconds, Speed times RunSpeed must be above 2.98.
            var (way, id) = (unit.Int("speed") * 1.7320508f, unit.Text("id"));
            Assert.True(way / (look.Speed * look.RunSpeed) < 2.9f, $"{id} walks too long");
            if (unit.Bool("isFlying")) Assert.True(way / (look.FlySpeed * look.RunSpeed) < 2.1f, $"{id} flies too long, as it also takes off and lands");
            foreach (var deed in look.Deeds)
            {
                if (deed.Clip != null) Assert.True(Looks.Clip(deed.Clip).Seconds > 0);
                if (deed.Sound != null) Assert.Contains(deed.Sound, Sounds);
                // Any of the three may be absent, and an absent one is skipped. A missile is
                // followed to its own look, because its light is named there.
                foreach (var light in new[] { deed.Light, deed.Strike, deed.Missile == null ? null : Looks.Missile(deed.Missile).Light })
                    if (light != null) Assert.True(Looks.Light(light).Seconds > 0);
            }
        }
    }

    /// <summary>Somebody who does not see the names must tell them apart.</summary>
    [Fact]
    public void No_two_kinds_fight_alike()
    {
        using var units = typeof(Practice.PracticeServer).Assembly.GetManifestResourceStream("units.json")!;
        // A unit that can shoot is judged by its shot and any other by its attack, even if a
        // shooter's close attack resembles that of another kind.
        var ways = JsonNode.Parse(units).Items().Select(unit => (Id: unit.Text("id"), Look: Looks.Troop(unit.Text("id")), IsFar: unit.Child("far") != null))
            .Select(unit => (unit.Id, Way: unit.IsFar ? unit.Look.Shot : unit.Look.Attack));
        // Two kinds may share a clip, a strike or a missile, but not all three. A different sound
        // alone does not tell them apart.
        Assert.All(ways.GroupBy(unit => (unit.Way.Clip, unit.Way.Strike, unit.Way.Missile)), alike => Assert.Single(alike));
    }

    [Fact]
    public void Every_light_that_a_spell_names_is_there() => Assert.All(Looks.Spells, spell =>
    {
        foreach (var light in spell.Lights) Assert.True(Looks.Light(light).Seconds > 0);
        // The light of a missile must loop, while for the other lights of a spell a length above
        // zero is enough.
        if (spell.Missile != null) Assert.True(Looks.Light(Looks.Missile(spell.Missile).Light).Loops);
    });

    [Fact]
    public void Unknown_ids_have_the_look_of_those_that_they_begin_with_or_a_common_one()
    {
        // An id with a known beginning gets that look, and other ids, the empty one included, get
        // the peasant's. An unknown effect gives null, but an unknown spell gives a look named
        // Empty, so callers must treat the two differently.
        Assert.Equal(Looks.Troop("dragon"), Looks.Troop("dragon_of_the_north"));
        Assert.Equal(Looks.Troop("peasant"), Looks.Troop("nobody"));
        Assert.Equal(Looks.Troop("peasant"), Looks.Troop(""));
        Assert.Null(Looks.Effect("nothing"));
        Assert.Equal(SpellLook.Empty, Looks.Spell("nothing").Name);
    }

    [Fact]
    public void Every_effect_has_a_picture_and_a_sound()
    {
        Assert.All(Looks.Lights, light =>
        {
            // A picture is either one of the painted ones or an existing icon. The name is passed
            // along so that a failure tells which one is missing.
            Assert.True(LightLook.Painted.Contains(light.Picture) || Icons.Exists(light.Picture), light.Picture);
            if (light.Sound != null) Assert.Contains(light.Sound, Sounds);
            if (light.With != null) Assert.NotSame(light, Looks.Light(light.With));
        });
    }
}
