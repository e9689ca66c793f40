using System.Text.Json.Nodes;
using Engine.Painting;
using Engine.Sound;
using QMNet;
using Quillmere.Battle;

namespace Tests.Battle;

public class LooksTests
{
    private static readonly BattleLooks Looks = BattleLooks.Load();

    [Fact]
    public void Every_kind_of_troop_can_move_and_walks_as_far_as_it_may_before_its_blow()
    {
        using var units = typeof(Practice.PracticeServer).Assembly.GetManifestResourceStream("units.json")!;
        foreach (var unit in JsonNode.Parse(units).Items())
        {
            var look = Looks.Troop(unit.Text("id"));
            var longest = unit.Int("speed") * 1.7320508f / (look.Speed * look.RunSpeed);
            Assert.True(longest < 2.9f, $"{unit.Text("id")} walks for {longest} s");
            foreach (var clip in new[] { look.Attack, look.Shot, look.Hurt, look.Idle }) Assert.True(Looks.Clip(clip).Seconds > 0);
            foreach (var light in new[] { look.Strike, Looks.Missile(look.Missile).Light }) Assert.True(Looks.Light(light).Seconds > 0);
        }
    }

    [Fact]
    public void Every_light_that_a_spell_names_is_there() => Assert.All(Looks.Spells, spell =>
    {
        foreach (var light in new[] { spell.Cast, spell.Hit, spell.Stay })
            if (light != null) Assert.True(Looks.Light(light).Seconds > 0);
    });

    [Fact]
    public void Unknown_ids_have_the_look_of_those_that_they_begin_with_or_a_common_one()
    {
        Assert.Equal(Looks.Troop("dragon"), Looks.Troop("dragon_dark"));
        Assert.Equal(Looks.Troop("peasant"), Looks.Troop("nobody"));
        Assert.Equal(Looks.Troop("peasant"), Looks.Troop(""));
        Assert.Null(Looks.Effect("nothing"));
        Assert.Equal("empty", Looks.Spell("nothing").Kind);
    }

    [Fact]
    public void Every_effect_has_a_picture_and_a_sound()
    {
        var sounds = Score.Read("effects.txt", File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "tunes", "effects.txt"))).Sections;
        Assert.All(Looks.Lights, light =>
        {
            Assert.True(LightLook.Painted.Contains(light.Picture) || Icons.Exists(light.Picture), light.Picture);
            if (light.Sound != null) Assert.Contains(light.Sound, sounds);
            if (light.With != null) Assert.NotSame(light, Looks.Light(light.With));
        });
    }
}
