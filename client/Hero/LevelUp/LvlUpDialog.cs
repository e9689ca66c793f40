using System.Collections;
using ContentManagers;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMNet;
using QMResources;
using QMAudio;
using Skills;

namespace UI.LevelUp;

/// <summary>
/// The feast of a new level: what the hero has gained, and what it may do now. What was won in a battle is told after it, and
/// several levels that come together are told together.
/// </summary>
public sealed class LvlUpDialog : UIDialog
{
    public const string GEMS = "gems", BAG_RESOURCES = "bag-resources", STORAGE_RESOURCES = "storage-resources";

    /// <summary>Seconds in which a new level follows the skills that it has brought, if it does not come first.</summary>
    private const float SettlingTime = 1;

    private readonly LevelUpCapacityDB _capacities = LevelUpCapacityDB.Load();
    private IHeroStateHolder _heroState = null!;
    private IHeroSkills _heroSkills = null!;
    private IResourceManager _resources = null!;
    private LevelGates _gates = null!;
    private LvlUpAnimation _levelSplash = null!;
    private WindowFrame? _frame;
    private AnimatorController? _animator;
    private ScrollView? _list;
    private LevelSpan _levels;
    private Routine? _settling;
    private ToldLevel _told = null!;

    /// <summary>There is a new level of which the player does not know yet, or is reading now.</summary>
    public bool IsDue { get; private set; }

    internal LvlUpHeroInfo HeroInfo { get; private set; } = null!;
    internal LvlUpStats HeroStats { get; private set; } = null!;
    internal LvlUpNewTalents NewTalents { get; private set; } = null!;
    internal CircleChangesBlock BagCapacities { get; } = new();
    internal LvlUpCapabilityBlock Capabilities { get; } = new();

    protected internal override WindowFrame Frame => _frame ??= LvlUpDialogLayout.Make(this, out _list);

    private static Occasions? Occasions => UIManager.GetComponent<Occasions>();

    public void OnLvlUp()
    {
        IsDue = true;
        _settling?.Stop();
        if (IsShowing()) UIManager.TryToPush(this); // it tells of both
        else Occasions?.Await(this);
    }

    /// <summary>The skills of a new level come after it, perhaps while it is celebrated already, or a moment before.</summary>
    public void OnSkillsUpdated()
    {
        _settling?.Stop();
        if (!IsDue) _settling = Run(Settle());
        else if (IsShowing())
        {
            FillNumbers();
            FillAnimator();
        }
    }

    /// <summary>From now on everything that grows does so when it is scrolled into view.</summary>
    public void FillAnimator()
    {
        _animator ??= new(_list!, Engine.Project.Current.Loop.Routines);
        _animator.Init([.. BagCapacities.GetAnimatableElements(), .. HeroStats.GetAnimatableElements()]);
    }

    protected internal override void Open()
    {
        _ = Frame;
        _levelSplash.Hide();
        Fill(new(Math.Min(_told.Level, _heroState.Stats.Level - 1), _heroState.Stats.Level));
        Sounds.Play(Sounds.LevelUp);
        Run(Begin());
    }

    protected internal override void Close()
    {
        _animator?.Stop();
        HeroInfo.Rest();
        if (Occasions?.ComesAgain(this) == true) return;
        Remember();
        _levelSplash.Show(_told.Level, _heroState.Identity.Race + _heroState.Identity.ClassId);
    }

    protected internal override void Accept() => Leave();

    /// <summary>The hero may have grown before the interface was made anew.</summary>
    protected override void OnStart()
    {
        if (_told.Level < _heroState.Stats.Level) OnLvlUp();
        else HeroStats.Remember();
    }

    private void Initialize(IHeroStateHolder heroState, IHeroSkills heroSkills, IHeroResources heroResources, IHeroTalents heroTalents, LevelGates gates,
        ITalentManager talentManager, ItemRenderer renderer, IResourceManager resources)
    {
        (_heroState, _heroSkills, _resources, _gates, _levelSplash) = (heroState, heroSkills, resources, gates, Object.Get<LvlUpAnimation>()!);
        HeroInfo = new(heroState.Identity);
        _told = HeroAPI.Recall<ToldLevel>();
        HeroStats = new(heroSkills, gates.MaxLevel, _told);
        NewTalents = new(talentManager, new(heroState, heroResources, heroTalents), renderer);
        if (_told.Level == 0) Remember();
    }

    private void Remember()
    {
        (IsDue, _told.Level) = (false, _heroState.Stats.Level);
        HeroStats.Remember();
    }

    /// <summary>What changes without a new level is known to the player, and no gift of the next one.</summary>
    private IEnumerator Settle()
    {
        yield return new Wait(SettlingTime);
        HeroStats.Remember();
    }

    private void Fill(LevelSpan levels)
    {
        _levels = levels;
        HeroInfo.SetLevel(levels.To);
        NewTalents.UpdateContent(levels);
        Capabilities.UpdateContent(levels.Gained.SelectMany(_gates.GetData));
        FillNumbers();
    }

    private void FillNumbers()
    {
        HeroStats.StatsUpdateHandler();
        BagCapacities.Visible = _levels.To >= _gates.LevelOf("capacities");
        if (BagCapacities.Visible) BagCapacities.UpdateContent(Say("levelup.bag.caption"), [
            Grown(GEMS, _capacities.GetBagGemsCapacities, _heroSkills.GetSkill(GEMS)),
            Grown(BAG_RESOURCES, _capacities.GetBagResourceCapacities, RoomForMost()),
            Grown(STORAGE_RESOURCES, _capacities.GetStorageResourceCapacity)]);

        // What the hero truly has may be more than its level gives: the table only tells of the growth.
        PrevCurrMaxTuple Grown(string id, Func<int, int> capacity, long room = 0)
        {
            var (before, now, most) = (capacity(_levels.From), capacity(_levels.To), capacity(_gates.MaxLevel));
            var more = room > now - before ? (int)Math.Min(room, int.MaxValue) - now : 0;
            return new(id, before + more, now + more, Math.Max(now, most) + more);
        }
    }

    /// <summary>How much the hero can carry of a resource, unless it is a special one.</summary>
    private long RoomForMost() => _resources.Resources.Where(resource => resource.Id != GEMS).Select(resource => _heroSkills.GetSkill(resource.Id))
        .Where(room => room > 0).GroupBy(room => room).MaxBy(same => same.Count())?.Key ?? 0;

    /// <summary>Only what is laid out has its place in the list.</summary>
    private IEnumerator Begin()
    {
        HeroInfo.Shine();
        yield return null;
        _list!.Desktop?.UpdateLayout();
        _list.Offset = 0;
        FillAnimator();
    }
}
