/*
 * Fetches a hero's profile and shows it in a window with the actions open to the player. Show
 * sends the request and covers the interface; the answer goes through End to OnProfile, which
 * stores the profile and pushes the window. Open then asks for ratings and clan, whose texts stand
 * as dashes until they arrive. Layout and state meet in Changed: whatever alters a property raises
 * it, and the frame reads everything anew. Profile is set only in OnProfile, so the properties
 * that rest on it mean something only after that.
 */
using Chat;
using Containers;
using Engine.Widgets;
using Player;
using QMNet;
using UI.Clans;
using UI.Profile;
using UI.StrategicMap;

namespace UI.Social;

/// <summary>What everybody may see of a hero, and what one can do about it. It opens when the server has told of the hero.</summary>
public sealed class UserInfoWindow : UIDialog
{
    private IHeroStateHolder _heroState = null!;
    private IStuffFactory _stuffFactory = null!;
    private INotifier _notifier = null!;
    private IHeroArmy _heroArmy = null!;
    private ChatData _chatData = null!;
    private ItemRenderer _renderer = null!;
    private WindowFrame? _frame;
    /// <summary>Whom the player wants to see: answers about others come too late.</summary>
    private string _wanted = "";

    internal event Action? Changed;

    public HeroProfile Profile { get; private set; }
    /// <summary>Empty until the server has answered.</summary>
    public string RatingsText { get; private set; } = "";
    public string ClanText { get; private set; } = "";
    public bool IsInvited { get; private set; }

    public bool IsOwn => _heroState.Identity.IsPlayersHero(Profile.heroId);
    public bool IsFavorite => _chatData.IsInFavorites(Profile.heroId);
    /// <summary>
    /// Only a hero without a clan can be invited; whether the player has a clan to invite to
    /// decides just whether the button is enabled.
    /// </summary>
    public bool CanInvite => !IsOwn && Profile.clanId == "";
    public bool HasClan => _heroState.Clan.ClanInfo.IsInClan;
    /// <summary>Of its leadership. Of others nobody knows how much of theirs they use.</summary>
    public long Subordination => IsOwn ? _heroArmy.Subordination : Profile.skills.GetValueOrDefault("leadership");
    public Stats Stats => _heroState.Stats;

    /// <summary>
    /// Made on first use and kept, so one frame serves all heroes shown after one another.
    /// </summary>
    protected internal override WindowFrame Frame => _frame ??= UserInfoLayout.Make(this, _renderer);

    private ChatDialog Chat => UIManager.GetComponent<ChatDialog>()!;

    public void Show(string userId, string heroId, string heroName)
    {
        if (_heroState.Identity.IsSuperHero)
        {
            _notifier.Notify(Say("hero.profile.tutorial"));
            return;
        }
        // Set before the request, since End compares every answer with it.
        _wanted = heroId;
        OuterToggler.Cover(true);
        HeroAPI.RequestProfile(userId, heroId, profile => End(() => OnProfile(profile)), error => End(() => _notifier.Notify(SayFailure(error))), _stuffFactory);

        void End(Action next)
        {
            // If A is asked for and then B, A's answer finds B wanted and leaves the cover for B's
            // to lift. Clearing the field below makes a second answer about the same hero fall out
            // here too.
            if (_wanted != heroId || !IsAlive) return;
            _wanted = "";
            OuterToggler.Cover(false);
            // A battle may have begun meanwhile, and hides the chat with the rest of the interface: nothing may lie over it.
            if (Chat.IsActive) next();
        }
    }

    public void Show(ShortHeroProfile hero) => Show(hero.UserId, hero.HeroId, hero.Name);

    /// <summary>
    /// Both answers only replace a text and raise Changed, so they may come in either order.
    /// </summary>
    protected internal override void Open()
    {
        Ask<PlayerPosition>((found, failed) => RatingsAPI.PlayerRating(Profile.userId, Profile.heroId, found, failed), places =>
        {
            RatingsText = ProfileTab.Describe(places, Profile.rankId);
            Changed?.Invoke();
        });
        // Without a clan there is nothing to ask, and OnProfile has already set the text for that.
        // A failed request is not reported: the dash stays.
        if (Profile.clanId != "")
            Ask<ClanAPI.ClanProfile>((found, _) => ClanAPI.GetProfile(Profile.clanId, found, _ => { }), clan =>
            {
                ClanText = $"<i><b>{Markup.Escape(clan.title)}</b></i>\n{Say("hero.profile.clan.members")}: {clan.count}";
                Changed?.Invoke();
            });
    }

    internal void Duel()
    {
        // The window closes only if Order returns true; otherwise it stays open.
        if (Order((taken, refused) => DuelAPI.RequestDuel(Profile.userId, Profile.heroId, taken, refused))) UIManager.Close();
    }

    internal void OpenChat()
    {
        // Closing leaves Profile as it is, so the chat can still be told whom to open.
        UIManager.Close();
        Chat.GoToChat(new(Profile));
    }

    /// <summary>
    /// An invitation is a ready-made private message to the hero. Once it is through, IsInvited
    /// disables the button until OnProfile next resets it.
    /// </summary>
    internal void SendClanInvite() => Order(
        refused => ChatAPI.SendMessage(Parser.GetPrivateChatId(Profile.userId, Profile.heroId), Say("chat.clanrequest"), refused), () =>
        {
            IsInvited = true;
            Changed?.Invoke();
        });

    internal void ShowClanInfo() => UIManager.GetComponent<ClanDispatcher>()!.ShowInfoWindow(Profile.clanId);

    /// <summary>
    /// Changes nothing in the window itself: the label turns when the emitter tells that the
    /// favorites have changed.
    /// </summary>
    internal void ToggleFavorite()
    {
        if (IsFavorite) Chat.RemoveFromFavorites(new(Profile));
        else Chat.AddToFavorites(new(Profile));
    }

    private void OnProfile(HeroProfile profile)
    {
        // If the window is still open with another hero, it is left before the profile is
        // replaced, and pushed again below.
        if (UIManager.IsOpen(this)) Leave();
        (Profile, RatingsText, IsInvited) = (profile, "—", false);
        ClanText = profile.clanId == "" ? Say("hero.profile.noclan") : "—";
        // Brings a frame kept from an earlier hero up to date before it is shown; the first time
        // there may be no listener yet.
        Changed?.Invoke();
        PushWindow();
    }

    /// <summary>
    /// Other windows that list heroes open this one through their events; any that is absent is
    /// skipped.
    /// </summary>
    protected override void OnStart()
    {
        if (UIManager.GetComponent<ScoutDialog>() is { } scout) scout.profileSelected += Show;
        if (UIManager.GetComponent<ClanTabContent>() is { } clan) clan.ProfileSelected += Show;
        if (UIManager.GetComponent<ClanInfoWindow>() is { } other) other.ProfileSelected += Show;
    }

    private void Initialize(IHeroStateHolder heroState, IStuffFactory stuffFactory, INotifier notifier, IHeroArmy heroArmy, ChatData chatData, IChatEmitter emitter, ItemRenderer renderer)
    {
        (_heroState, _stuffFactory, _notifier, _heroArmy, _chatData, _renderer) = (heroState, stuffFactory, notifier, heroArmy, chatData, renderer);
        // ChatNetEmitter raises these after ChatData has changed, so IsFavorite already gives the
        // new answer when the frame reads it.
        emitter.OnHeroAddedToFavorites += () => Changed?.Invoke();
        emitter.OnHeroRemovedFromFavorites += () => Changed?.Invoke();
    }
}
