/*
 * Three kinds of chat that differ from ChatController mainly in where ChatId comes from: the
 * chosen language, the hero's clan, or the hero picked for letters. The base class reads ChatId
 * afresh at each step, so a change of it must be followed by Refresh or Enter before the new
 * messages load.
 */
using Engine.Widgets;
using Player;
using UI.Clans;

namespace Chat;

/// <summary>The chat of all who speak a language.</summary>
public sealed class RegionChatController : ChatController
{
    private string _chatId = "";

    public RegionChatController(ChatServices services, AbstractChatMessagesDisplay display, LocaleSelector localeSelector) : base(services, display)
    {
        if (!localeSelector.SelectLocale(QmCultureInfo.InitialChatLocale))
        {
            // What was chosen once is offered no more: nobody would be met there.
            QmCultureInfo.PersistentLocaleId = "";
            localeSelector.SelectLocale(QmCultureInfo.InitialChatLocale);
        }
        // Subscribed only now, so that the selection above is not taken for the player's own
        // choice and stored.
        localeSelector.OnLocaleSelected += LocaleChanged;
    }

    public override string ChatId => _chatId != "" ? _chatId : _chatId = Parser.GetRegionChatId(QmCultureInfo.InitialChatLocale);
    public override string Name => Say("chat.caption.common");

    private void LocaleChanged(string localeId)
    {
        if (Parser.GetRegionChatId(localeId) == ChatId) return;
        QmCultureInfo.PersistentLocaleId = localeId;
        // The new id has to be in place before Refresh, which loads whatever ChatId then says.
        _chatId = Parser.GetRegionChatId(localeId);
        Refresh();
    }
}

public sealed class ClanChatController(ChatServices services, AbstractChatMessagesDisplay display, UserClanData clanData) : ChatController(services, display)
{
    private PlayerClanInfo Own => Services.HeroState.Clan.ClanInfo;
    /// <summary>
    /// Outside a clan the id is empty, and the base class then neither loads nor sends.
    /// </summary>
    public override string ChatId => Own.IsInClan ? Parser.GetClanChatId(Own.ClanId) : "";
    public override string Name => Say("chat.caption.clan").Fill(Markup.Escape(clanData.Info.Title));
}

/// <summary>Letters with one other hero.</summary>
public sealed class ChatPrivateController(ChatServices services, AbstractChatMessagesDisplay display, Action leave) : ChatController(services, display)
{
    private ShortHeroProfile? _target;

    public override string ChatId => _target == null ? "" : Parser.GetPrivateChatId(_target.UserId, _target.HeroId);
    public override string Name => Say("chat.caption.inputwindow").Fill(Markup.Escape(_target?.Name ?? ""));

    /// <summary>
    /// Loads nothing by itself: the caller enters the chat afterwards.
    /// </summary>
    public void SetChatWith(ShortHeroProfile hero)
    {
        _target = hero;
        Services.Emitter.AddToContacts(hero.UserId, hero.HeroId);
    }

    protected override void OnHeroAddedToBlackList()
    {
        // When the hero written to is blocked, the letters close. Blocking anybody else only
        // reloads them.
        if (IsOnScreen && _target != null && Services.Data.IsInBlackList(_target.HeroId)) leave();
        else base.OnHeroAddedToBlackList();
    }
}
