/*
 * Checks that the passing effects of a battle really pass: lights, the shaking of the camera and
 * the colour of a wounded troop. Each test starts an effect, looks while it is at work and looks
 * again when its time is over. The second test also lays a wound over a lasting mark, where the
 * colour must return to the mark and not to white.
 */
using Microsoft.Xna.Framework;
using Quillmere.Battle;

namespace Tests.Battle;

public sealed class EffectTests
{
    [Fact]
    public void Nothing_is_left_of_what_was_seen_and_felt() => WatchedBattle.Play(["Rider 41", "spider 46"], battle =>
    {
        var (lights, piece, camera) = (battle.View.Lights, battle.View.Find("Rider")!.View.Piece, battle.View.Arena!.Board.Camera);
        lights.Play("stones", Vector3.Zero);
        var fumes = lights.Play("fumes", piece);
        battle.View.Arena.Shaker.ShakeMainCamera(.2f, .2f);
        battle.Pass(.1);
        Assert.NotEqual(default, camera.Jolt);
        battle.Pass(10);
        Assert.Equal((default, 1), (camera.Jolt, lights.Count)); // fumes rise until they are ended
        // A looping light has no end of its own. Its handle must be given back here, after which
        // it fades out within the three seconds that follow.
        lights.StopLooping(fumes);
        battle.Pass(3);
        Assert.Equal(0, lights.Count);
        lights.Play("fumes", piece);
        // Hiding the piece is enough to end a light that is bound to it, even a looping one,
        // without StopLooping.
        piece.IsVisible = false;
        battle.Pass(.1);
        Assert.Equal(0, lights.Count);
    });

    [Fact]
    public void A_wound_colours_a_troop_for_a_moment_and_a_marked_one_no_less_than_before() => WatchedBattle.Play(["Rider 41", "spider 46"], battle =>
    {
        var (loop, material, piece) = (Project.Current.Loop, battle.View.Find("Rider")!.View.Material, battle.View.Find("Rider")!.View.Piece);
        void Flash() => loop.Routines.Run(material.Hit());
        Flash();
        battle.Pass(.14);
        Assert.True(piece.Tint.G < 120);
        // Twenty frames of .09 make 1.8 seconds. Steps this coarse may jump over the end of the
        // flash, and the tint must still come back to exact white.
        for (var i = 0; i < 20; i++) loop.Advance(TimeSpan.FromSeconds(.09)); // slow frames
        Assert.Equal(Color.White, piece.Tint);

        var ice = new Mark(0x80C0FF);
        loop.Routines.Run(material.Fade(ice, 1, .6f));
        // Waits .7 seconds because the fade takes .6, so the mark has its full strength before the
        // wound is laid over it.
        battle.Pass(.7);
        Flash();
        battle.Pass(.14);
        Assert.True(piece.Tint is { R: > 200, B: < 120 }); // red instead of blue, as strong
        battle.Pass(2);
        Assert.Equal(new Color(0x80, 0xC0, 0xFF), piece.Tint);
        loop.Routines.Run(material.Fade(ice, 0, .6f));
        battle.Pass(.7);
        Assert.Equal(Color.White, piece.Tint);
    });
}
