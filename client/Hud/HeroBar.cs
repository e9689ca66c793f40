/*
 * Shows the hero's name, portrait, level, experience, leadership and premium time in the HUD.
 * Initialize keeps the state holders and ties controller events to small handlers, which read the
 * current state anew and pass it to the layout. Build makes the layout and the level updater, then
 * calls the same handlers to fill them. Two routines run beside this: one fades the glow after new
 * experience, the other waits for the price list before it starts the premium timer.
 */
using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Player;
using QMNet;
using QMSkills;
using Timer = Utils.Timer;

namespace UI;

/// <summary>Who the hero is, how far it has come and how large an army it leads.</summary>
public sealed class HeroBar() : View(ScreenLayer.Hud)
{
    private const float GlowTime = 1.2f;
    /// <summary>In seconds.</summary>
    private const float PremiumTick = 60;

    private readonly Timer _premiumTimer = new();
    private IHeroStateHolder _heroState = null!;
    private IHeroSkills _heroSkills = null!;
    private IHeroArmy _heroArmy = null!;
    private PictureTable _pictures = null!;
    private GameLoop _loop = null!;
    private HeroBarLayout _layout = null!;
    private TextValueUpdater _level = null!;
    private Routine? _glow, _premium;

    private void Initialize(
        IHeroStateHolder heroState, IHeroSkills heroSkills, IHeroArmy heroArmy, PictureTable pictures, GameLoop loop,
        ISkillsController skills, IStateController state, IMiscController misc, IArmyController army)
    {
        (_heroState, _heroSkills, _heroArmy, _pictures, _loop) = (heroState, heroSkills, heroArmy, pictures, loop);
        Life.Add(_premiumTimer);
        state.OnLevelUpped += LevelUpped;
        misc.OnPremiumSet += PremiumSet;
        state.OnLevelBoundsUpdated += ExperienceAdded;
        state.OnExperienceAdded += GainExperience;
        // Two events share one handler, since the bar sets the army's subordination against the
        // leadership skill and either may change alone.
        skills.OnSkillsUpdated += SubordinationUpdated;
        army.OnSubordinationUpdate += SubordinationUpdated;
    }

    protected override Widget Build()
    {
        var hero = _heroState.Identity;
        _layout = new(Markup.Escape(hero.Nickname), _pictures[$"heroes/{hero.Race}{hero.ClassId}"]);
        _layout.Head.Click += () => UIManager.Push("profile");
        _level = new(_layout.Level, _loop);
        // These handlers write to _layout and _level, so both must exist by now. The level's label
        // is still empty, so its first value does not flash.
        LevelUpped();
        PremiumSet();
        ExperienceAdded();
        SubordinationUpdated();
        return _layout.Root;
    }

    /// <summary>The way through a level, from 0 to 1, also in the moment between new experience and the level that it brings.</summary>
    public static float Share(Stats stats)
    {
        // With bounds 100 and 300, 250 experience gives 0.75, and 320 is held at 1 until the new
        // bounds arrive. Equal bounds give 0 instead of a division by zero.
        var span = (double)stats.ExperienceUpper - stats.ExperienceLower;
        return span == 0 ? 0 : (float)Math.Clamp((stats.Experience - stats.ExperienceLower) / span, 0, 1);
    }

    private void GainExperience()
    {
        ExperienceAdded();
        // Otherwise two routines would write different strengths to the same ring.
        _glow?.Stop();
        _glow = _loop.Routines.Run(Glow());
    }

    private void LevelUpped() => _level.UpdateValue(ResourceHolderFormat.DefaultFormat(_heroState.Stats.Level));
    private void ExperienceAdded() => _layout.ShowExperience(Share(_heroState.Stats), _heroState.Stats.ExperienceUpper - _heroState.Stats.Experience);
    private void SubordinationUpdated() => _layout.ShowLeadership(_heroArmy.Subordination, _heroSkills.GetSkill(SKILLS.LEADERSHIP));

    private void PremiumSet()
    {
        // An earlier run may still be waiting for the price list and would start the timer with
        // the badge after this reset.
        _premium?.Stop();
        _premiumTimer.PauseTimer();
        _layout.Premium.Visible = false;
        if (UserAPI.premiumDuration > 0) _premium = _loop.Routines.Run(ShowPremium(), lives: () => IsAlive);
    }

    /// <summary>How much it brings stands in the price list, which may still be on its way.</summary>
    private IEnumerator ShowPremium()
    {
        PremiumAPI.RequestAll(null);
        while (!PremiumAPI.IsLoaded) yield return new Wait(1);
        _layout.SetPremium(PremiumAPI.GetPremiumById(UserAPI.premium).expMultiplier, _premiumTimer.GetTimeLeft);
        // Only this callback makes the badge visible, and it hides it again once no time is left.
        // The duration is read after the wait, so it is the current one.
        _premiumTimer.StartTimer(UserAPI.premiumDuration, left => _layout.Premium.Visible = left > 0, PremiumTick);
    }

    private IEnumerator Glow()
    {
        var start = _loop.RealNow;
        for (float done = 0; done < 1;)
        {
            // After 0.3 of the 1.2 seconds done is 0.25 and the glow 0.75. The cap at 1 makes the
            // last pass write exactly 0, however late the frame comes.
            done = Math.Min(1, (float)(_loop.RealNow - start) / GlowTime);
            _layout.Experience.Glow = 1 - done;
            yield return null;
        }
    }
}
