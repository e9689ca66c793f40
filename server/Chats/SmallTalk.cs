/*
 * Gives the scripted people their voice in chats. A line posted by a client brings an answer after
 * a short delay, a timer that renews itself brings idle talk, and the "say" command puts chosen
 * words into somebody's mouth. All three end in ChatHouse.Say and so obey its checks. Next picks
 * the words from lists in the hearer's language and remembers the place reached in each.
 */
using Practice.Clans;
using Practice.Controls;
using Practice.Doors;
using Practice.Heroes;
using Practice.Lines;
using Practice.Saves;

namespace Practice.Chats;

/// <summary>People answer whoever speaks to them, and talk among themselves while somebody is there to hear it.</summary>
internal sealed class SmallTalk(ChatHouse house, ClanRoll clans, People people, EventBus bus, Commands commands, Store store, Pulse pulse) : IFeature
{
    /// <summary>In seconds.</summary>
    private const double Thinking = 2, Silence = 45;

    private readonly Dictionary<string, Words> _words = World.Read<Dictionary<string, Words>>("talk.json");

    /// <summary>How far they have come in each list; nothing is said twice before all of it was.</summary>
    private readonly Dictionary<string[], int> _said = [];

    public void Open(Entrance entrance)
    {
        house.Spoken += (hero, chat) => pulse.After(Thinking, () => Answer(hero, chat));
        pulse.AfterReal(Silence, Chatter);
        commands.Add("say", "region[:LANGUAGE]|clan|letter WHO TEXT", order =>
        {
            // Words are counted from 0: the place, then the speaker, then the text.
            var who = people.Find(order.Word(1)) ?? throw new Refusal("practice.command", $"Nobody is called {order.Word(1)}.");
            house.Say(who, order.Word(0) switch
            {
                var region when region.StartsWith("region:", StringComparison.Ordinal) => region,
                "region" => $"region:{house.RegionOf(order.Hero)}",
                "clan" => $"clan:{clans.Of(order.Hero)?.Id}",
                "letter" => house.LettersWith(order.Hero),
                _ => throw new Refusal("practice.command", "One can speak to a region, a clan, or in a letter."),
            }, order.Rest(2));
        });
    }

    /// <summary>
    /// In a letter the partner itself answers, if it is scripted. Blocks is asked beforehand
    /// because Say would throw for a speaker whom the hero has shut out.
    /// </summary>
    private void Answer(Hero hero, string chat)
    {
        var words = WordsFor(hero);
        if (!chat.StartsWith("private:", StringComparison.Ordinal)) Speak(hero, chat, words.Answers);
        else if (store.FindHero(chat.Split(':')[1], chat.Split(':')[2]) is var other && store.OwnerOf(other).IsScripted && !Relations.Blocks(hero, other))
            house.Say(other, house.LettersWith(hero), Next(words.Letters));
    }

    private void Chatter()
    {
        // Set anew before anybody speaks, so that an exception below does not end the chatter for
        // good.
        pulse.AfterReal(Silence, Chatter);
        foreach (var region in bus.Lines.GroupBy(line => house.RegionOf(line.Hero))) Speak(region.First().Hero, $"region:{region.Key}", WordsFor(region.First().Hero).Talk);
    }

    /// <summary>In a clan only its members have a say.</summary>
    private void Speak(Hero listener, string chat, string[] words)
    {
        var isClan = chat.StartsWith("clan:", StringComparison.Ordinal);
        var speakers = people.All.Where(person => !isClan || clans.Of(listener)?.Members.ContainsKey(person.Id) == true).ToArray();
        if (speakers.Length > 0) house.Say(speakers[Random.Shared.Next(speakers.Length)], chat, Next(words));
    }

    /// <summary>
    /// Lists are told apart by reference, so they must be the loaded arrays and not copies. The
    /// start is random and the count runs on: from 2 in a list of 3 come places 2, 0, 1, then 2
    /// again. An empty list would divide by zero.
    /// </summary>
    private string Next(string[] words)
    {
        if (!_said.TryGetValue(words, out var next)) next = Random.Shared.Next(words.Length);
        _said[words] = next + 1;
        return words[next % words.Length];
    }

    /// <summary>
    /// The file must have "en", on which languages without words of their own fall back.
    /// </summary>
    private Words WordsFor(Hero hero) => _words.GetValueOrDefault(house.RegionOf(hero)) ?? _words["en"];

    /// <param name="Talk">Said to nobody in particular.</param>
    private sealed record Words(string[] Talk, string[] Answers, string[] Letters);
}
