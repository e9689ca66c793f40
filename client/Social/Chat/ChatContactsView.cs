/*
 * Draws the contact list from ChatData and rebuilds it whole at each change, keeping no rows of
 * its own to update. Refresh fills up to three sections through Add, and a change in one private
 * chat reaches it through RefreshLetters. Clicks on a row leave through the three events, which
 * ChatDialog turns into windows and orders. ShowLoader swaps the list for a waiting sign until
 * contacts are known or while an order is open.
 */
using Engine.Painting;
using Engine.Widgets;
using UI;
using static Engine.Widgets.Ui;

namespace Chat;

/// <summary>Whom the hero likes, writes to and blocks. In each section unread letters come first, then the newest.</summary>
public sealed class ChatContactsView : INameHolder
{
    private readonly ChatData _data;
    private readonly PictureTable _pictures;
    private readonly Stack _layout = Column(6).FillWide();
    private readonly Widget _list, _loader;

    public ChatContactsView(ChatData data, IChatEmitter emitter, PictureTable pictures)
    {
        (_data, _pictures) = (data, pictures);
        Root = Layers(new ScrollView(_layout).As(out _list), new WaitingSign().At(Spot.Middle).Hidden().As(out _loader)).Fill();
        // These events carry no chat and lead straight to a full rebuild. The two below name a
        // chat and are filtered first.
        foreach (var change in (Action<Action>[])
            [
                handler => emitter.OnHeroAddedToBlackList += handler, handler => emitter.OnHeroRemovedFromBlackList += handler,
                handler => emitter.OnHeroAddedToFavorites += handler, handler => emitter.OnHeroRemovedFromFavorites += handler,
                handler => emitter.OnHeroAddedToContacts += handler, handler => data.Renewed += handler,
            ]) change(Refresh);
        emitter.OnNewMessage += (chatId, _) => RefreshLetters(chatId);
        emitter.OnMarkedAsRead += RefreshLetters;
    }

    /// <summary>
    /// Rows are given the handlers as they stand when the row is made, so subscribe before the
    /// first Refresh.
    /// </summary>
    public event Action<ShortHeroProfile>? OnChatRequested, OnRemoveBlockRequested, OnProfileRequested;

    public Widget Root { get; }
    public string Name => Say("chat.caption.private");

    /// <summary>The player has ordered something, and the server has not answered yet.</summary>
    public bool IsWaiting
    {
        get;
        set
        {
            field = value;
            ShowLoader();
        }
    }

    public void Refresh()
    {
        ShowLoader();
        _layout.Widgets.Clear();
        Add("favorites", _data.Favorites.Where(hero => !_data.IsInBlackList(hero.HeroId)));
        // A hero stands in one section only: the black list goes before favorites, and favorites
        // before contacts.
        Add("contacts", _data.ContactList.Where(hero => !_data.IsInBlackList(hero.HeroId) && !_data.IsInFavorites(hero.HeroId)));
        if (_data.BlackList.Any())
        {
            _layout.Widgets.Add(Text(Say("chat.caption.private.blacklist"), TextStyle.Caption));
            foreach (var hero in _data.BlackList)
                _layout.Widgets.Add(HeroRow.Make(_pictures, hero, Tone.Enemy,
                    HeroRow.Ask("visored-helm", "heroes.profile", OnProfileRequested, hero), HeroRow.Ask("talk", "chat.unblock", OnRemoveBlockRequested, hero)));
        }
        if (_layout.Widgets.Count == 0) _layout.Widgets.Add(Text(Say("chat.nofriends"), TextStyle.Dim));
    }

    private void Add(string section, IEnumerable<ShortHeroProfile> oldestFirst)
    {
        // The sort is stable, so turning the list round first keeps the newest on top within each
        // group. With A, B, C from oldest to newest and a letter from A, the reverse gives C, B, A
        // and the sort A, C, B.
        var heroes = oldestFirst.Reverse().OrderByDescending(HasLetters).ToArray();
        if (heroes is []) return;
        _layout.Widgets.Add(Text(Say($"chat.caption.private.{section}"), TextStyle.Caption));
        foreach (var hero in heroes)
            _layout.Widgets.Add(HeroRow.Make(_pictures, hero, Tone.Neutral, new CountBadge { Count = HasLetters(hero) ? 1 : 0 },
                HeroRow.Ask("visored-helm", "heroes.profile", OnProfileRequested, hero), HeroRow.Ask("envelope", "heroes.chat", OnChatRequested, hero)));
    }

    private bool HasLetters(ShortHeroProfile hero) => _data.HasUnreadMessages(Parser.GetPrivateChatId(hero.UserId, hero.HeroId));

    private void RefreshLetters(string chatId)
    {
        // Talk in the region or the clan changes nothing in this list, so it is not rebuilt for
        // it.
        if (Parser.IsPrivateChat(chatId)) Refresh();
    }

    private void ShowLoader()
    {
        _loader.Visible = IsWaiting || !_data.IsContactsInitialized;
        _list.Visible = !_loader.Visible;
    }
}
