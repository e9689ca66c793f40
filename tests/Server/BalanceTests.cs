/*
 * Fights many battles in the practice world to see whether its figures make sense: dearer troops
 * win, every people finds troops to hire, and heroes rise at a fair pace. The fights go through
 * Gladiators, whose result is above zero when the first side wins. Bounds are ranges and averages,
 * so prices and strengths may change as long as these relations hold.
 */
using Practice;
using Practice.Battle;
using Practice.Catalogues;
using Practice.Heroes;
using Practice.Map;
using Practice.Saves;
using Practice.Start;

namespace Tests.Server;

/// <summary>What makes the practice world worth growing in, whatever its figures are: many fights are fought to see it.</summary>
public class BalanceTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no hero or fight of one case
    /// touches the world of another.
    /// </summary>
    private readonly Gladiators _world = new();

    [Fact]
    public void Costlier_troops_of_a_people_are_stronger_for_the_same_leadership()
    {
        const int leadership = 7200, fights = 24;
        const double clearly = 1.4;
        // Pairs are taken within a people, and just where the dearer unit costs over 1.4 times as
        // much for each point of leadership; closer prices promise nothing.
        foreach (var people in _world.Units.All.GroupBy(u => u.RaceId))
            foreach (var (cheap, dear) in people.SelectMany(cheap => people.Select(dear => (cheap, dear))).Where(p => Cost(p.dear) > clearly * Cost(p.cheap)))
            {
                // Each pair fights from both sides, 12 times each, and the second result is
                // subtracted, so an advantage of the first side cancels out.
                var result = Enumerable.Range(0, fights / 2).Sum(_ => _world.Fight(Band(dear), Band(cheap)) - _world.Fight(Band(cheap), Band(dear)));
                Assert.True(result > 0, $"{dear.Id} cost more than {cheap.Id} and lose to them ({result / fights:0.00})");
            }

        static double Cost(Units.Unit unit) => (double)unit.Price / unit.Subordination;

        // Three equal troops share the leadership, 2400 each: a unit that takes 100 comes 24
        // strong. One that takes more than 2400 still comes as one.
        static Bot Band(Units.Unit unit) => new()
        {
            Id = unit.Id,
            TemplateId = "",
            Troops = [.. Enumerable.Range(0, 3).Select(slot => new Troop(slot, unit.Id, Math.Max(1, leadership / 3 / unit.Subordination)))],
        };
    }

    [Fact]
    public void Wherever_troops_are_for_hire_every_people_finds_some_that_its_new_heroes_lead()
    {
        var places = _world.Locations.All.SelectMany(land => land.Things).Where(place => place.Units != null).ToArray();
        // Without this, an empty list would let the checks below pass, as they would have nothing
        // to look at.
        Assert.NotEmpty(places);
        Assert.All(World.Read<Races.Race[]>("races.json"), race =>
        {
            var hero = _world.Newcomers.Make("", race.Id, race.Classes[0]);
            // A talent is named after the unit with a 1 behind it, and at least two of those for
            // hire must be among the newcomer's.
            Assert.All(places, place => Assert.True(place.Units!.Count(unit => hero.Talents.Contains($"{unit}1")) >= 2, $"{race.Id} in {place.Id}"));
        });
    }

    [Theory]
    [InlineData("human", "knight")]
    [InlineData("elf", "ranger")]
    [InlineData("dwarf", "warrior")]
    [InlineData("orc", "rogue")]
    public void Second_level_takes_three_victories_and_the_tenth_an_evening(string race, string classId)
    {
        var hero = _world.Newcomers.Make("", race, classId);
        const double prudence = .5;
        var (fights, defeats) = (0, 0);
        while (hero.Level < 10)
        {
            // Whoever scouts first knows whom to leave alone.
            var enemies = _world.Locations.All.Where(l => !l.IsDungeon && l.MinLevel <= hero.Level).SelectMany(l => l.Bots).OrderByDescending(b => b.Level).ToArray();
            // Takes the highest enemy that a trial fight beats by more than the margin. If there
            // is none, the last one is left, which has the lowest level by the sorting above.
            var enemy = Array.Find(enemies, e => _world.Fight(hero, e) > prudence) ?? enemies[^1];
            var isWon = _world.Fight(hero, enemy, isEarnest: true) > 0;
            // The count rises inside the check, which also ends the loop for a hero who never gets
            // to level 10.
            Assert.True(++fights <= 70, $"The hero is still at level {hero.Level} after {fights} fights, {defeats} of them lost.");
            if (!isWon) defeats++;
            else
            {
                // One victory may carry the hero over several bounds, so the levels are raised in
                // a loop. Level and gold must be settled before Spend is called.
                hero.Experience += Aftermath.Experience(enemy);
                hero.Resources["gold"] += _world.Units.Spoils(enemy.Troops);
                while (hero.Experience >= Ledger.Bound(hero.Level + 1)) hero.Level++;
            }
            // Catches a rise that comes too soon: level 2 after a single fight fails here.
            if (hero.Level > 1 && fights <= 3) Assert.InRange(fights, 2, 3);
            _world.Spend(hero);
        }
        Assert.InRange(fights, 25, 70);
        // Whole numbers are divided: 30 fights allow 7 defeats.
        Assert.InRange(defeats, 0, fights / 4);
        TestContext.Current.TestOutputHelper?.WriteLine($"{fights} fights, {defeats} lost");
    }
}
