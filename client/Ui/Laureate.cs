/*
 * Layers a light, a wreath, a hero and sparks in one square, and animates the light and the
 * wreath. Shine sets the hero, starts Dawn anew and sets off the sparks; Rest stops Dawn wherever
 * it stands. Dawn moves on by the loop's Delta at each step.
 */
using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>A hero crowned with laurels, in a light that dawns and turns until it comes to rest.</summary>
public sealed class Laureate : Pile
{
    private const float DawnTime = .9f, TurnTime = 9, Turn = 60;

    private readonly Drawn _light, _wreath;
    private readonly Sparks _sparks;
    private readonly Create3DToUI _hero;
    private Routine? _dawning;

    public Laureate(int size)
    {
        this.Sized(size, size);
        Widgets.Add(new Drawn(Glory.Sun, size, size).As(out _light));
        Widgets.Add(new Drawn(Glory.Wreath, size * 9 / 10, size * 9 / 10).At(Spot.Middle).As(out _wreath));
        Widgets.Add(new Create3DToUI(size * 58 / 100).At(Spot.Middle).As(out _hero));
        Widgets.Add(new Sparks().Sized(size, size).As(out _sparks));
        _light.TransformOrigin = _wreath.TransformOrigin = new(.5f);
    }

    /// <param name="id">The hero's race followed by its class.</param>
    public void Shine(string id)
    {
        _hero.InitUnitId(id);
        // Two routines at once would both set the same tint, scale and rotation.
        _dawning?.Stop();
        _dawning = Engine.Project.Current.Loop.Routines.Run(Dawn());
        _sparks.Burst();
    }

    /// <summary>Nobody sees it any more.</summary>
    public void Rest() => _dawning?.Stop();

    private IEnumerator Dawn()
    {
        var loop = Engine.Project.Current.Loop;
        for (var passed = 0f; passed < TurnTime; passed += loop.Delta)
        {
            // Rises fast and then eases: at .45 seconds, half of DawnTime, it is 1 - .5³ = .875.
            // Math.Min holds it at 1 for the rest of the turn.
            var come = 1 - MathF.Pow(1 - Math.Min(1, passed / DawnTime), 3);
            _light.Tint = _wreath.Tint = Color.White * come;
            _wreath.Scale = new(.8f + .2f * come);
            // The turn slows down towards 0: it starts at -60 and is at -15 after 4.5 of the 9
            // seconds.
            _light.Rotation = -Turn * MathF.Pow(1 - passed / TurnTime, 2);
            yield return null;
        }
        // The last pass of the loop still has passed below TurnTime, so a small rest of the turn
        // remains to be removed.
        _light.Rotation = 0;
    }
}
