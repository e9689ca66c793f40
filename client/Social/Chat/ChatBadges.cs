/*
 * Two marks for unread chats, each counted anew from ChatData at every event it listens to, so
 * that no tally of its own can drift.
 */
using Player;

namespace Chat;

/// <summary>Something was said in the clan that the player has not read.</summary>
public sealed class ClanChatBadge : Badge
{
    public ClanChatBadge(ChatData data, IChatEmitter emitter, IHeroStateHolder heroState, IStateController stateController) : base(BadgePulse.WhenItAppears)
    {
        emitter.OnMarkedAsRead += _ => Recount();
        emitter.OnNewMessage += (_, _) => Recount();
        stateController.OnClanUpdated += Recount;
        data.Renewed += Recount;

        // The clan is looked up at each count, so after a change of clan the mark follows the new
        // chat.
        void Recount() => Count = data.HasUnreadMessages(Parser.GetClanChatId(heroState.Clan.ClanInfo.ClanId)) ? 1 : 0;
    }
}

/// <summary>Counts heroes whose letters the player has not read.</summary>
public sealed class PrivateChatBadge : Badge
{
    private readonly ChatData _data;

    public PrivateChatBadge(ChatData data, IChatEmitter emitter) : base(BadgePulse.WhenItGrows)
    {
        _data = data;
        emitter.OnMarkedAsRead += _ => Recount();
        emitter.OnNewMessage += (_, _) => Recount();
        emitter.OnHeroAddedToBlackList += Recount;
        emitter.OnHeroRemovedFromBlackList += Recount;
        data.Renewed += Recount;
    }

    /// <summary>
    /// Public because a first load of contacts does not raise Renewed; ChatDialog calls this when
    /// it is done.
    /// </summary>
    public void Recount() => Count = _data.CountUnreadLetters();
}
