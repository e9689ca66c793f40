/*
 * Puts the chats into one side window and decides which of them the player is looking at.
 * Initialize builds the rooms for region, clan and letters, the list of the place and the contacts
 * view, and wires their events; it has to run before Build, OnStart or Show, which use the fields
 * it sets. Showing and hiding the window switches Attendance on and off, which calls Enter and
 * Leave. These two turn to the letters or to the tabs, as _layout.IsPrivate says.
 */
using ContentManagers;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Player;
using QMNet;
using StrategicalMap;
using UI;
using UI.Clans;
using UI.Social;
using static Engine.Widgets.Ui;

namespace Chat;

/// <summary>
/// The window of all chats: those of the region, the clan and the place, and the list of contacts, in tabs; in their place the letters with one
/// hero. Whom the hero likes or blocks is ordered here, and changes when the server tells of it.
/// </summary>
public sealed class ChatDialog : SideWindow
{
    private readonly TabPages _pages = new("chat");
    private readonly Orders _orders;
    private Attendance? _attendance;
    private IChatInitializer _initializer = null!;
    private IChatEmitter _emitter = null!;
    private IWarningMessage _warning = null!;
    private ChatData _data = null!;
    private ChatContactsView _chatContacts = null!;
    private ChatController _globalChat = null!;
    private ChatPrivateController _privateChats = null!;
    private ChatRoom _letters = null!;
    private ChatLayout _layout = null!;
    private PrivateChatBadge _privateBadge = null!;

    public ChatDialog() => _orders = new(error => Project.Get<INotifier>().Notify(SayFailure(error)));

    public override void Show()
    {
        _attendance ??= Root.Add(new Attendance(this));
        // One failure at the beginning must not keep the contacts away for the whole visit.
        if (!_data.IsContactsInitialized) RequestContacts();
        base.Show();
    }

    public void GoToChat(ShortHeroProfile hero)
    {
        // Leave goes first because it reads IsPrivate to know what to leave. Also, a controller
        // that leaves empties the shared WatchedChat, which would wipe out what the next one has
        // set on entering.
        Leave();
        // What was typed to one hero must not go to another.
        _letters.Input.Clear();
        // The target must be set before Enter, which takes both the caption and the messages from
        // it.
        _privateChats.SetChatWith(hero);
        _layout.IsPrivate = true;
        // An open window is not enabled again, so it is entered by hand. A hidden one gets there
        // through Show and Attendance.
        if (IsShowing) Enter();
        else Show();
    }

    public void GoToGlobalChats()
    {
        Leave();
        _layout.IsPrivate = false;
        // The letters had made themselves the emitter's selected chat. The region takes that place
        // before Enter, so a tab that selects its own chat still has the last word.
        _emitter.SelectChat(_globalChat.ChatId);
        if (IsShowing) Enter();
    }

    public void RequestHeroProfile(ShortHeroProfile hero) => UIManager.GetComponent<UserInfoWindow>()?.Show(hero);

    /// <summary>
    /// The call for favorites returns nothing, so the order learns its end from two callbacks.
    /// Those for the black list return an operation and need only the one for refusal.
    /// </summary>
    public void AddToFavorites(ShortHeroProfile hero) =>
        _orders.Order((taken, refused) => ChatAPI.AddHeroToFavorites(hero.UserId, hero.HeroId, taken, refused));

    public void RemoveFromFavorites(ShortHeroProfile hero) =>
        _orders.Order((taken, refused) => ChatAPI.RamoveHeroFromFavorites(hero.UserId, hero.HeroId, taken, refused));

    /// <summary>
    /// The order is sent only from the callback of the warning; unblocking goes without a question.
    /// </summary>
    public void AddToBlackList(ShortHeroProfile hero) => _warning.Show(Say("chat.blacklist.warning"),
        () => _orders.Order(refused => ChatAPI.AddHeroToBlacklist(hero.UserId, hero.HeroId, refused)));

    public void RemoveFromBlacklist(ShortHeroProfile hero) => _orders.Order(refused => ChatAPI.RemoveFromBlacklist(hero.UserId, hero.HeroId, refused));

    protected override Widget Build() => _layout.Root;

    /// <summary>Marks in the main menu tell of letters before anybody opens the window.</summary>
    protected override void OnStart() => RequestContacts();

    private void Initialize(ChatServices services, UserClanData clanData, IStateController state, LevelGates gates, LocationHeroes heroes, PictureTable pictures,
        Doors doors, ClanChatBadge clanBadge, PrivateChatBadge privateBadge)
    {
        (_initializer, _emitter, _warning, _data) = (services.Initializer, services.Emitter, services.Warning, services.Data);
        _privateBadge = privateBadge;
        var locales = new LocaleSelector();
        var region = Room("region", display => new RegionChatController(services, display, locales), Row(10, Text(Say("chat.language"), TextStyle.Dim), locales.Widget));
        var clan = Room("clan", display => new ClanChatController(services, display, clanData));
        // Room runs the lambda at once, so _privateChats is set by the time it returns.
        _letters = Room("letters", display => _privateChats = new(services, display, GoToGlobalChats));
        _globalChat = region.Controller;

        var place = new LocationHeroList(heroes, services.HeroState, pictures);
        place.OnChatRequested += GoToChat;
        place.OnProfileRequested += RequestHeroProfile;
        _chatContacts = new(_data, _emitter, pictures);
        _chatContacts.OnChatRequested += GoToChat;
        _chatContacts.OnProfileRequested += RequestHeroProfile;
        _chatContacts.OnRemoveBlockRequested += RemoveFromBlacklist;
        _orders.Changed += () => _chatContacts.IsWaiting = _orders.IsWaiting;

        var clanPage = new TabPage("clan", Say("chat.tab.clan"), () => clan.Root) { News = clanBadge, Enter = () => Select(clan), Leave = clan.Controller.Leave };
        _pages.Add(new("region", Say("chat.tab.region"), () => region.Root) { Enter = () => Select(region), Leave = region.Controller.Leave });
        _pages.Add(clanPage);
        var placePage = new TabPage("place", Say("chat.tab.place"), () => place.Root) { Enter = () => Select(place, place.Refresh) };
        _pages.Add(placePage);
        // The hero may travel while the window is open.
        heroes.Changed += () =>
        {
            // Without this check, travel would put the place's name over another tab or over the
            // letters.
            if (_pages.Current == placePage && !_layout.IsPrivate) _layout.Caption = place.Name;
        };
        _pages.Add(new("letters", Say("chat.tab.letters"), () => _chatContacts.Root) { News = privateBadge, Enter = () => Select(_chatContacts, _chatContacts.Refresh) });
        _layout = new(_pages.Make(), _letters.Root, GoToGlobalChats, Hide);
        state.OnClanUpdated += Offer;
        // The event tells only of later changes, so the state at the start is applied by hand.
        Offer();

        // The same two badges mark their tabs and feed this one, which goes to the door that opens
        // and closes the window.
        var news = new Badge(BadgePulse.WhenItGrows);
        news.AddChild(clanBadge);
        news.AddChild(privateBadge);
        doors.Add("chat", () =>
        {
            if (IsShowing) Hide();
            else Show();
        }, news);

        void Offer() => clanPage.IsOffered = services.HeroState.Clan.ClanInfo.IsInClan;

        ChatRoom Room(string id, Func<ChatMessagesDisplay, ChatController> make, Widget? head = null)
        {
            // The display is made first, for the controller is built around it. The id keeps the
            // names given to the display and the input of each room apart.
            var display = new ChatMessagesDisplay($"chat.{id}");
            display.OnProfileRequest += RequestHeroProfile;
            display.OnBlockRequest += AddToBlackList;
            return new(make(display), display, new(gates, services.HeroState, state, $"chat.{id}"), head);
        }
    }

    /// <summary>
    /// This load replaces contacts and marks without raising Renewed, so the view and the badge are
    /// brought up to date here. On failure neither is touched.
    /// </summary>
    private void RequestContacts() => _initializer.RequestContactList(() =>
    {
        _chatContacts.Refresh();
        _privateBadge.Recount();
    });

    private void Select(ChatRoom room)
    {
        _layout.Caption = room.Controller.Name;
        room.Enter();
    }

    /// <summary>
    /// For tabs without a controller: nothing is loaded from a chat or watched, the page is only
    /// drawn anew each time it opens.
    /// </summary>
    private void Select(INameHolder page, Action refresh)
    {
        _layout.Caption = page.Name;
        refresh();
    }

    /// <summary>The player sees what the window shows: it was opened, or a battle is over.</summary>
    private void Enter()
    {
        if (_layout.IsPrivate) Select(_letters);
        else _pages.Open();
    }

    /// <summary>
    /// Mirrors Enter, and so must run while IsPrivate still has the value it was entered with.
    /// </summary>
    private void Leave()
    {
        if (_layout.IsPrivate) _privateChats.Leave();
        else _pages.Close();
    }

    /// <summary>
    /// Ties Enter and Leave to what is really on the screen, so a window hidden by something other
    /// than Hide also stops reading messages for the player.
    /// </summary>
    private sealed class Attendance(ChatDialog window) : Component
    {
        protected override void OnEnable()
        {
            window.Object.Get<SimpleChat>()!.IsCovered = true;
            window.Enter();
        }

        protected override void OnDisable()
        {
            window.Leave();
            // A battle only hides it: were the lines uncovered, they would be back first, and read for the player what he does not see.
            window.Object.Get<SimpleChat>()!.IsCovered = window.IsShowing;
        }
    }
}
