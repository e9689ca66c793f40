/*
 * Lets the hero greet a chosen member or take the gifts that wait for it, checking first against
 * the clan data at hand. A failed check ends in a warning and sends nothing; otherwise the order
 * goes through ClanMainDialog.Give.
 */
using Engine.Widgets;
using Player;
using QMStore;

namespace UI.Clans;

/// <summary>Members greet each other, and each greeting brings its receiver a gift.</summary>
public sealed class ClanGreetings(
    IHeroStateHolder heroState, UserClanData clanData, IClanController clanController, IWarningMessage warningMessage, IStore store,
    ClanMainDialog dialog, ConfirmDialog confirmDialog)
{
    private string Own => heroState.Identity.HeroId;
    private int Received => clanData.GetGreetingsFor(Own);

    public string GreetText => Say("clan.greetings.greet").Fill(clanData.GetAvailableGreetings(Own), clanData.Info.MaxGreetings);
    public string TakeText => Say("clan.greetings.take").Fill(Received);

    public void Greet(ClanMemberItem? chosen)
    {
        // The first check that fails decides the message, so the order matters: without a chosen
        // row there is no hero to compare, and the hero itself is ruled out before greetings are
        // counted.
        if (chosen?.HeroData is not { } hero) warningMessage.Show(Say("clan.greetings.no-selection"));
        else if (hero.HeroId == Own) Refuse("ex.658");
        else if (clanData.GetAvailableGreetings(Own) < 1) Refuse("ex.654");
        else if (clanData.HasGreetingFor(Own, hero.HeroId)) Refuse("ex.655");
        else dialog.Give(() => clanController.GreetHero(hero.UserId, hero.HeroId));
    }

    public void Take()
    {
        if (Received <= 0)
        {
            Refuse("ex.656");
            return;
        }
        // Read before the order is given, so the notice names those whose greetings were waiting
        // at the click. Names are escaped because they are put into text with markup.
        var names = clanData.GetGreetedHeroesNames(Own).Select(Markup.Escape).ToArray();
        // The notice depends on Give returning true; the rewards reach the store separately,
        // through the callback.
        if (dialog.Give(() => clanController.TakeGreetings(rewards => store.GlobalStore.Dispatch(new AddQuestRewards(rewards))))) Announce(names);
    }

    private void Announce(string[] names)
    {
        if (names.Length > 0)
            confirmDialog.Show(Say("clan.greetings.notify.header"),
                Say(names.Length == 1 ? "clan.greetings.notify.single" : "clan.greetings.notify").Fill(string.Join(", ", names)), showCancel: false);
    }

    private void Refuse(string key) => warningMessage.Show(I18N.Instance.GetServerString(key));
}
