using System.Collections;
using ContentManagers;
using Engine.Widgets;
using Player;
using QMAudio;
using Skills;
using UI.Talents;

namespace UI.LevelUp;

/// <summary>
/// The feast of a new level: what the hero has gained, and what it may do now. What was won in a battle is told after it, and
/// several levels that come together are told together.
/// </summary>
public sealed class LvlUpDialog : UIDialog
{
    public const string GEMS = "gems", BAG_RESOURCES = "bag-resources", STORAGE_RESOURCES = "storage-resources";

    private readonly LevelUpCapacityDB _capacities = LevelUpCapacityDB.Load();
    private IHeroStateHolder _heroState = null!;
    private LevelGates _gates = null!;
    private LvlUpAnimation _levelSplash = null!;
    private WindowFrame? _frame;
    private AnimatorController? _animator;
    private ScrollView? _list;
    /// <summary>The level that the player has last been told of.</summary>
    private int _toldLevel;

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
        Occasions?.Await(this);
    }

    /// <summary>The skills of a new level come after it, perhaps while it is celebrated already.</summary>
    public void OnSkillsUpdated()
    {
        if (!IsDue) HeroStats.Remember();
        else if (IsShowing())
        {
            HeroStats.StatsUpdateHandler();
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
        Fill(new(Math.Min(_toldLevel, _heroState.Stats.Level - 1), _heroState.Stats.Level));
        Sounds.Play(Sounds.LevelUp);
        Run(Begin());
    }

    protected internal override void Close()
    {
        _animator?.Stop();
        if (Occasions is { IsActive: false } occasions)
        {
            // A battle has taken the screen: what was not read to its end is told once more.
            occasions.Await(this);
            return;
        }
        Remember();
        _levelSplash.Show(_toldLevel);
    }

    protected internal override void Accept() => UIManager.Close();

    private void Initialize(IHeroStateHolder heroState, IHeroSkills heroSkills, IHeroResources heroResources, IHeroTalents heroTalents, LevelGates gates,
        ITalentManager talentManager, ItemRenderer renderer)
    {
        (_heroState, _gates, _levelSplash) = (heroState, gates, Object.Get<LvlUpAnimation>()!);
        HeroInfo = new(heroState.Identity);
        HeroStats = new(heroSkills, gates.MaxLevel);
        NewTalents = new(talentManager, new(heroState, heroResources, heroTalents, gates), renderer);
        Remember();
    }

    private void Remember()
    {
        (IsDue, _toldLevel) = (false, _heroState.Stats.Level);
        HeroStats.Remember();
    }

    private void Fill(LevelSpan levels)
    {
        HeroInfo.SetLevel(levels.To);
        HeroStats.StatsUpdateHandler();
        NewTalents.UpdateContent(levels);
        BagCapacities.Visible = levels.To >= _gates.LevelOf("capacities");
        if (BagCapacities.Visible) BagCapacities.UpdateContent(Say("levelup.bag.caption"), [
            Grown(GEMS, _capacities.GetBagGemsCapacities), Grown(BAG_RESOURCES, _capacities.GetBagResourceCapacities),
            Grown(STORAGE_RESOURCES, _capacities.GetStorageResourceCapacity)]);
        Capabilities.UpdateContent(levels.Gained.SelectMany(_gates.GetData));

        PrevCurrMaxTuple Grown(string id, Func<int, int> capacity) => new(id, capacity(levels.From), capacity(levels.To), capacity(_gates.MaxLevel));
    }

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
