using Practice.Doors;
using Practice.Saves;

namespace Practice.Catalogues;

/// <summary>What leaders can cast. A spell's id also names its picture and what is seen of it.</summary>
internal sealed class Spells : IService
{
    /// <summary>What stays of a spell for some rounds, on a troop or on the ground.</summary>
    /// <param name="Harm">In every round.</param>
    /// <param name="Heal">In every round.</param>
    /// <param name="Defense">Damage is divided by it.</param>
    public sealed record Lasting(int Rounds, double Harm = 0, double Heal = 0, double Defense = 1, int Speed = 0, bool IsOnGround = false);

    /// <param name="Target">Ally, Opponent, Cell or TroopAndCell.</param>
    /// <param name="Range">How far around its cell it reaches.</param>
    /// <param name="Harm">The share of what a troop was at first, so that a spell matters to ten peasants as well as to a thousand.</param>
    /// <param name="Heal">The same share.</param>
    /// <param name="Seconds">How long clients take to show it.</param>
    /// <param name="Bots">Who knows it without learning.</param>
    public sealed record Spell(
        string Id, int Mana, string Target, int Range = 0, double Harm = 0, double Heal = 0, Lasting? Lasting = null, double Seconds = 3, string[]? Bots = null)
    {
        /// <summary>Whether it is meant for the caster's own troops.</summary>
        public bool IsKind => Target == "Ally" || Heal > 0;
    }

    /// <summary>A spell as far as a leader has learned it.</summary>
    public sealed record Known(Spell Spell, int Level)
    {
        private const double Growth = .12;

        /// <summary>By which the leader's orders name it.</summary>
        public string Id => $"{Spell.Id}-{Level}";

        public double Power => 1 + Growth * (Level - 1);

        public object Shown => new { Id, typeId = Spell.Id, fxId = Spell.Id, Spell.Mana, Spell.Range, targets = Json.Named("Targets." + Spell.Target) };
    }

    public Spell[] All { get; } = World.Read<Spell[]>("spells.json");

    public Spell Get(string id) => Array.Find(All, s => s.Id == id)
        ?? throw new Refusal("spell.unknown", $"Spells are {string.Join(", ", All.Select(s => s.Id))}.");

    public Known[] Of(IFigure leader) =>
    [
        .. from spell in All
           let level = leader is Hero hero ? Learned(hero, spell) : spell.Bots?.Contains(leader.Name) == true ? 1 : 0
           where level > 0
           select new Known(spell, level),
    ];

    /// <summary>"fire-2" is a step of this spell, "fire-ring-1" is none.</summary>
    private static int Learned(Hero hero, Spell spell) => hero.Talents.Count(t => t.LastIndexOf('-') is var end and > 0 && t[..end] == spell.Id);
}
