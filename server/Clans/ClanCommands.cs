/*
 * Lets a hero join, leave or change role in a clan by command, and has heroes whom the server
 * plays ask, greet or part. The changes go through ClanRoll, Greetings and ClanTasks, so their
 * checks and events hold here too. The privileges that ClanHall asks of a role are not asked for
 * here.
 */
using Practice.Controls;
using Practice.Doors;
using Practice.Saves;

namespace Practice.Clans;

/// <summary>Makes the clan live while nobody else plays.</summary>
internal sealed class ClanCommands(ClanRoll roll, Greetings greetings, ClanTasks tasks, Commands commands, Store store) : IFeature
{
    public void Open(Entrance entrance)
    {
        commands.Add("clan", "join [ROLE]|role ROLE|leave|ask|greet|part|work", order =>
        {
            switch (order.Word(0))
            {
                case "join":
                    if (roll.All is []) roll.Found();
                    // TakeIn adds the hero to Members, and adding a key that is already there
                    // throws, so whoever is in a clan leaves it first. A request to this very clan
                    // may stay, because TakeIn removes it itself.
                    if (!roll.All[0].Requests.Contains(order.Hero.Id)) Leave(order.Hero); // else it would read first that it was turned down
                    roll.TakeIn(roll.All[0], order.Hero, role: order.Word(1, "regular"));
                    break;
                case "role":
                    roll.SetRole(Of(order.Hero), order.Hero, order.Word(1), order.Hero);
                    break;
                case "leave":
                    Leave(order.Hero);
                    break;
                case "ask":
                    roll.Ask(Of(order.Hero), Scripted(hero => roll.Of(hero) == null, "Everybody has a clan."));
                    break;
                case "greet":
                    var clan = Of(order.Hero);
                    greetings.Greet(clan, Scripted(hero => CanGreet(clan, hero, order.Hero), "All have greeted."), order.Hero);
                    break;
                case "part":
                    var left = Of(order.Hero);
                    var parting = Scripted(hero => left.Members.ContainsKey(hero.Id), "Nobody else is there.");
                    roll.Remove(left, parting, parting);
                    break;
                case "work":
                    tasks.Help(Of(order.Hero));
                    break;
                default:
                    throw new Refusal("practice.command", "A clan knows: join, role, leave, ask, greet, part, work.");
            }
        });
    }

    /// <summary>
    /// Also finds a clan that the hero has only asked to join, since roll.Of looks through the
    /// requests too.
    /// </summary>
    private Clan Of(Hero hero) => roll.Of(hero) ?? throw new Refusal("practice.command", $"{hero.Name} has no clan.");

    private void Leave(Hero hero)
    {
        if (roll.Of(hero) is not { } clan) return;
        if (clan.Members.ContainsKey(hero.Id)) roll.Remove(clan, hero, hero);
        else roll.Reject(clan, hero, hero);
    }

    /// <summary>
    /// Keeps to the limits of Greet, so that the hero chosen is not refused for them. Of has to
    /// come before the look at clan.Greetings, because it drops those that are a day old.
    /// </summary>
    private bool CanGreet(Clan clan, Hero from, Hero to) => clan.Members.ContainsKey(from.Id)
        && greetings.Of(clan).Count(g => g.From == from.Id) < Clan.MaxGreetings && !clan.Greetings.Exists(g => g.From == from.Id && g.To == to.Id);

    /// <summary>The last of those whom the server plays and who will do.</summary>
    private Hero Scripted(Func<Hero, bool> will, string otherwise) =>
        store.Accounts.Where(account => account.IsScripted).SelectMany(account => account.Heroes).LastOrDefault(will) ?? throw new Refusal("practice.command", otherwise);
}
