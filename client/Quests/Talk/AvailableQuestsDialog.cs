using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Player;
using QMNet;
using StrategicalMap;

namespace UI.Quests;

/// <summary>What somebody on the map has for the hero: quests that it follows already, those it can take, and those to come.</summary>
public sealed class AvailableQuestsDialog : SideWindow, IAvailableQuests
{
    private const int Second = 1000;
    /// <summary>Seconds in which the answer mostly comes: who has nothing but a greeting needs no window for it.</summary>
    private const float Patience = .3f;

    private readonly Orders _orders;
    private readonly Dictionary<string, long> _coming = [];
    private IHeroQuests _heroQuests = null!;
    private INotifier _notifier = null!;
    private PictureTable _pictures = null!;
    private AvailableQuestsLayout? _layout;
    private Routine? _waiting;
    private string _npcId = "";

    public AvailableQuestsDialog() => _orders = new(error =>
    {
        Hide(); // to ask again the hero only has to speak to him again
        _notifier.Notify(SayFailure(error));
    });

    private AvailableQuestsLayout Layout => _layout ??= new(_pictures, Hide);

    public void OpenFor(string portretId, string npcId, Action greet)
    {
        _npcId = npcId;
        Clear();
        Layout.SetSpeaker(portretId, I18N.Instance.GetServerString($"npc.{npcId}.name"));
        _waiting = Run(Appear());
        Ask((found, failed) => QuestsAPI.RequestAvailableQuestsForNpc(npcId, found, failed), greet);
    }

    public override void Hide()
    {
        Clear();
        base.Hide();
    }

    protected override Widget Build() => Layout.Root;

    /// <summary>After a battle the hero may stand before somebody else.</summary>
    protected override void OnDisable() => Hide();

    private void Initialize(IHeroQuests heroQuests, INotifier notifier, PictureTable pictures)
    {
        (_heroQuests, _notifier, _pictures) = (heroQuests, notifier, pictures);
        _orders.Changed += () => _layout?.ShowWaiting(_orders.IsWaiting);
    }

    /// <summary>What was asked or counted until now concerns nobody any more.</summary>
    private void Clear()
    {
        _waiting?.Stop();
        _orders.BeginVisit();
        _layout?.Clear();
    }

    /// <param name="greet">Who has nothing to offer has a word for the hero all the same. Without it the panel says so.</param>
    private void Ask(Action<Action<QuestsAPI.AvailableQuests>, Action<string>> request, Action? greet) => _orders.Ask(request, found =>
    {
        string[] current = [.. _heroQuests.QuestList.Where(quest => quest.npcIds.Contains(_npcId)).Select(quest => quest.Id)];
        QuestsAPI.AvailableQuest[] offered = [.. found.availableNow, .. found.availableInFuture];
        if (greet != null && current.Length + offered.Length == 0)
        {
            Hide();
            greet();
            return;
        }
        _waiting?.Stop();
        Show();
        Layout.Clear();
        Layout.AddQuests("quests.currentquests", current, id => (UIManager.GetComponent("quests") as IQuestJournal)?.OpenQuest(id));
        Layout.AddQuests("quests.quests", offered.Select(quest => quest.id), Take);
        if (current.Length + offered.Length == 0) Layout.AddCaption("quests.noquests");
        _coming.Clear();
        foreach (var quest in offered)
        {
            Layout.SetOffered(quest.id, quest.availableIn <= Second);
            Layout.SetTime(quest.id, quest.availableIn);
            if (quest.availableIn > 0) _coming[quest.id] = quest.availableIn;
        }
        if (_coming.Count > 0) _waiting = Run(CountDown());
    });

    private IEnumerator Appear()
    {
        yield return new Wait(Patience);
        Show();
    }

    private IEnumerator CountDown()
    {
        do
        {
            yield return new Wait(1);
            foreach (var id in _coming.Keys) Layout.SetTime(id, _coming[id] -= Second);
        }
        while (_coming.Values.All(left => left >= Second));
        Layout.Clear();
        yield return new Wait(1);
        Ask(QuestsAPI.RequestAvailableQuests, null);
    }

    private void Take(string id)
    {
        QuestsAPI.AcceptQuest(id, _ => { }, error => _notifier.Notify(SayFailure(error)));
        Hide();
    }
}
