/*
 * Holds what the talents page works with and guards the way to learning a talent. Initialize
 * builds Scholar, Selector and Learner and ties them to the game's events, so it has to run before
 * the rest can be used. A click on the learn button goes through LearnClicked, which checks the
 * selected card, asks the player and raises OnLearn with the talent's id. Nothing is sent or paid
 * in this class itself.
 */
using ContentManagers;
using Engine.Widgets;
using Player;
using Skills;

namespace UI.Talents;

/// <summary>The talents in the hero's profile. Others open them here, and then choose what they came for.</summary>
public sealed class TalentsDialog : UIComponent
{
    private IWarningMessage _warningMessage = null!;
    private ConfirmDialog _confirmDialog = null!;
    private TalentTable _talentTable = null!;

    public Scholar Scholar { get; private set; } = null!;
    public TalentSelector Selector { get; private set; } = null!;
    public TalentLearner Learner { get; private set; } = null!;

    /// <summary>The player has agreed to learn this talent.</summary>
    internal event Action<string>? OnLearn;

    public void SelectTalent(string groupId) => Selector.SelectTalent(groupId);

    internal void LearnClicked()
    {
        // IsAvailable has told the player the reason when it refuses, so this can end silently.
        if (Selector.Selected is not { } card || !IsAvailable(card)) return;
        var (talent, kind) = (card.currentTalent, card.IsNew ? "" : "-upgrade");
        var price = $"<nobr><sprite name={talent.price.resId}> {ResourceHolderFormat.PriceFormat(talent.price.value)}</nobr>";
        // The id is that of the talent taken at the click, even if another card is selected while
        // the question stands open. The name is escaped because the message is markup; the price
        // is not, since its sprite tag has to work.
        _confirmDialog.Show(Say($"talents.confirm.header{kind}"), Say($"talents.confirm.message{kind}").Fill(Markup.Escape(card.talentGroup.Name), price),
            CaptionFor(card), () => OnLearn?.Invoke(talent.id));
    }

    internal void ShowTalentTable()
    {
        if (Selector.Selected is { currentTalent.Type: TalentType.Unit } card) _talentTable.ShowTable(card);
    }

    /// <summary>The hero may have been called away.</summary>
    internal void HideTalentTable() => _talentTable.Hide();

    internal static string CaptionFor(TalentDetailed card) => Say(card.IsNew ? "talents.learn" : "talents.upgrade");

    /// <summary>Too low a level is told before the price, and the price before anything else.</summary>
    private bool IsAvailable(TalentDetailed card)
    {
        var talent = card.currentTalent;
        // Lack of means counts only for a talent not yet learned whose level the hero has reached.
        // A hero who is both too young and too poor therefore gets the card's own warning.
        var isPoor = !card.Learned && !Scholar.IsTooYoung(talent) && !Scholar.CanPay(talent);
        var warning = isPoor ? ResourceHolder.Lacking(talent.price.resId) : card.GetNotAvailableWarning();
        if (warning != "") _warningMessage.Show(warning);
        return warning == "";
    }

    private void Initialize(IHeroStateHolder heroState, IHeroResources heroResources, IHeroTalents heroTalents, ITalentManager talentManager,
        IContentAwaiter contentAwaiter, IWarningMessage warningMessage, ITalentsController talents, IResourcesController resources, IStateController state)
    {
        (_warningMessage, _confirmDialog, _talentTable) = (warningMessage, Object.Get<ConfirmDialog>()!, Object.Get<TalentTable>()!);
        // Scholar comes first because the other two are built with it, and Selector has to exist
        // before its methods are attached to the events below.
        Scholar = new(heroState, heroResources, heroTalents);
        (Selector, Learner) = (new(talentManager, Scholar), new(Scholar));
        talents.OnTalentsAdded += TalentsAdded;
        resources.OnResourcesUpdated += Selector.TalentUpdated;
        state.OnLevelUpped += Selector.TalentUpdated;
        contentAwaiter.Ready(Selector.ArrangeTalents);
    }

    private void TalentsAdded()
    {
        // The selector catches up before the learner is told, so whoever listens to the learner
        // finds the cards already refreshed.
        Selector.TalentUpdated();
        Learner.TalentsAdded();
    }
}
