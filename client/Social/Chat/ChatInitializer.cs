/*
 * Brings chats, relations and messages from the server into ChatData. RequestContactList and
 * CatchUp share Load, which makes two requests and stores them through Take; InitMessages fetches
 * the messages of one chat when it is first looked at. CatchUp goes on to ask what the clan said
 * and raises Renewed last, so that listeners find contacts and unread marks already up to date.
 * Its failures go to the caller as false and not to the notifier.
 */
using System.Text.Json.Nodes;
using Player;
using QMNet;

namespace Chat;

/// <summary>Fetches what the server has kept of chats. Failures are told to the player here.</summary>
public interface IChatInitializer
{
    void RequestContactList(Action onSuccess);
    /// <param name="onSuccess">Takes the messages, the oldest first: at once when they are there already.</param>
    void InitMessages(string chatId, Action<MessageData[]> onSuccess, Action? onFail = null);
}

public sealed class ChatInitializer(ChatData data, IHeroStateHolder heroState, INotifier notifier) : IChatInitializer, ICatchUp
{
    private const string Letters = "private";

    /// <summary>Who waits for which chat: each is asked for once.</summary>
    private readonly Dictionary<string, List<(Action<MessageData[]> Take, Action? Fail)>> _waiting = [];

    public void RequestContactList(Action onSuccess) => Load(onSuccess, Notify);

    public void InitMessages(string chatId, Action<MessageData[]> onSuccess, Action? onFail = null)
    {
        if (data.IsValid(chatId))
        {
            onSuccess(data.GetMessages(chatId));
            return;
        }
        if (_waiting.TryGetValue(chatId, out var others))
        {
            others.Add((onSuccess, onFail));
            return;
        }
        // The first to ask starts the request; those who come before the answer only join the list
        // above.
        _waiting[chatId] = [(onSuccess, onFail)];
        // Must come before the request: a message pushed while the older ones travel is then kept
        // and joined to them by SetMessages.
        data.AwaitMessages(chatId);
        ChatAPI.RequestLastMessages(chatId, answer =>
        {
            data.SetMessages(chatId, [.. answer.Items("messages").Select(message => new MessageData(message))]);
            // End takes the list out before anyone is called, so a callback may ask for the same
            // chat again without disturbing this loop.
            foreach (var (take, _) in End(chatId)) take(data.GetMessages(chatId));
        }, error =>
        {
            data.GiveUpMessages(chatId);
            Notify(error);
            foreach (var (_, fail) in End(chatId)) fail?.Invoke();
        });
    }

    /// <summary>Whatever was said or decided while the line was broken.</summary>
    public void CatchUp(Action<bool> done) => Load(() => HearClan(() =>
    {
        data.Renew();
        done(true);
    }, _ => done(false)), _ => done(false));

    /// <summary>The list of chats tells of new letters, but not of what is new in the clan.</summary>
    private void HearClan(Action onSuccess, Action<string> onFail)
    {
        if (!heroState.Clan.ClanInfo.IsInClan)
        {
            onSuccess();
            return;
        }
        var chatId = Parser.GetClanChatId(heroState.Clan.ClanInfo.ClanId);
        ChatAPI.RequestLastMessages(chatId, answer =>
        {
            // If the clan was heard until 12:00 and the answer has messages of 11:58, 12:01 and
            // 12:03, the last two were missed and the mark moves to 12:03. The next catch-up then
            // does not count them again.
            var missed = answer.Items("messages").Select(message => new MessageData(message)).Where(message => message.Created > data.ClanHeard).ToArray();
            if (missed is not []) data.ClanHeard = missed[^1].Created;
            // Words of the player's own heroes or of blocked ones are no news, nor is a chat he is
            // looking at.
            if (chatId != data.WatchedChat && missed.Any(message => !heroState.Identity.IsPlayersHero(message.HeroId) && !data.IsInBlackList(message.HeroId)))
                data.SetChatRead(chatId, false);
            onSuccess();
        }, onFail);
    }

    /// <summary>
    /// The second request starts when the first has succeeded, and nothing is stored until both are
    /// there, so contacts and relations are replaced together.
    /// </summary>
    private void Load(Action onSuccess, Action<string> onFail) => ChatAPI.RequestChatList(
        chats => ChatAPI.RequestContactList(relations =>
        {
            Take(chats, relations);
            onSuccess();
        }, onFail), onFail);

    private void Take(JsonNode chats, JsonNode relations)
    {
        var letters = chats.Items("groups").Where(group => group.Text("groupId") == Letters).SelectMany(group => group.Items("chats")).ToArray();
        // A count of 3 marks the chat unread, 0 marks it read. Chats not in the answer keep the
        // mark they had.
        foreach (var chat in letters) data.SetChatRead(chat.Text("chatId"), chat.Int("count") <= 0);
        // These sequences are lazy and run after SetContacts has cleared its lists, so they must
        // be drawn from the answers and not from data.
        data.SetContacts(
            letters.Select(chat => new ChatContact(chat)).Where(contact => IsOther(contact.HeroProfile)),
            Heroes("blacklist"), Heroes("favorites"));

        IEnumerable<ShortHeroProfile> Heroes(string relation) => relations.Items(relation).Select(hero => new ShortHeroProfile(hero)).Where(IsOther);
    }

    private bool IsOther(ShortHeroProfile hero) => !heroState.Identity.IsPlayersHero(hero.HeroId);

    /// <summary>
    /// Gives an empty list when nobody waits, so callers can loop without a check.
    /// </summary>
    private List<(Action<MessageData[]> Take, Action? Fail)> End(string chatId)
    {
        _waiting.Remove(chatId, out var waiting);
        return waiting ?? [];
    }

    private void Notify(string error) => notifier.Notify(SayFailure(error));
}
