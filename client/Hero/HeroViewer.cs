using System.Collections;
using Engine.Loop;
using Engine.Widgets;

namespace UI.HeroCreator;

/// <summary>Shows a hero by race and class; one fades before the next appears.</summary>
public sealed class HeroViewer : Pile
{
    private const float TransitionTime = .6f;
    private readonly Create3DToUI _hero;
    private string _raceId = "";
    private Routine? _transition;

    public HeroViewer(int height)
    {
        Widgets.Add(_hero = new(height));
        _ = new HeroView(_hero);
    }

    /// <param name="raceId">The race followed by the class.</param>
    public void SwitchRaceTo(string raceId)
    {
        if (_raceId == raceId) return;
        _raceId = raceId;
        _transition?.Stop();
        // Nobody is there to fade yet.
        if (_hero.UnitId == "") _hero.InitUnitId(raceId);
        else _transition = Engine.Project.Current.Loop.Routines.Run(Transition(raceId));
    }

    private IEnumerator Transition(string raceId)
    {
        yield return Fade(-1);
        _hero.InitUnitId(raceId);
        yield return Fade(+1);
    }

    /// <summary>Goes on from wherever an earlier transition was.</summary>
    private IEnumerator Fade(int way)
    {
        while (way < 0 ? Opacity > 0 : Opacity < 1)
        {
            Opacity = Math.Clamp(Opacity + way * Engine.Project.Current.Loop.Delta * 2 / TransitionTime, 0, 1);
            yield return null;
        }
    }
}
