using System.Collections;
using ContentManagers;
using Engine.Loop;
using Engine.Painting;
using Player;
using QMNet;

namespace UI.Quests;

/// <summary>
/// The hero's own quests in the journal. They are fetched once, as soon as they can be read; then the server tells what changes.
/// </summary>
public sealed class QuestTabsManager : UIComponent
{
    private IHeroQuests _heroQuests = null!;
    private INotifier _notifier = null!;
    private PictureTable _pictures = null!;
    private ItemRenderer _renderer = null!;
    private Routine? _clock;
    private bool _hasFailed;

    public TakenQuest Quests { get; private set; } = null!;

    internal Widget Make() => new TakenQuestLayout(Quests, _pictures, _renderer).Root;

    internal void Enter()
    {
        if (_hasFailed) UpdateQuests();
        Quests.Show();
        _clock = Run(Count());
    }

    internal void Leave()
    {
        Quests.Hide();
        _clock?.Stop();
    }

    private IEnumerator Count()
    {
        while (true)
        {
            yield return new Wait(1);
            Quests.Tick();
        }
    }

    private void Initialize(IHeroQuests heroQuests, IContentAwaiter contentAwaiter, INotifier notifier, PictureTable pictures, ItemRenderer renderer)
    {
        (_heroQuests, _notifier, _pictures, _renderer) = (heroQuests, notifier, pictures, renderer);
        Quests = new(heroQuests);
        While(Quests.Listen, Quests.Dispose);
        contentAwaiter.Ready(() => { if (IsAlive) UpdateQuests(); });
    }

    private void UpdateQuests()
    {
        _hasFailed = false;
        QuestsAPI.RefreshTakenQuests(() => { if (IsAlive) SetQuestActive(); }, _heroQuests, error =>
        {
            _hasFailed = true; // whoever opens the journal tries again
            _notifier.Notify(SayFailure(error));
        });
    }

    /// <summary>The player's choice stays, unless that quest has ended elsewhere.</summary>
    private void SetQuestActive()
    {
        if (_heroQuests.HasQuest(_heroQuests.ActiveQuestId)) return;
        _heroQuests.SetActiveQuest("");
        foreach (var quest in _heroQuests.QuestList.Where(quest => quest.shouldAutoActivate).ToArray()) _heroQuests.SetActiveQuest(quest.Id);
    }
}
