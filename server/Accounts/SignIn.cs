using Practice.Doors;
using Practice.Map;
using Practice.Saves;

namespace Practice.Accounts;

/// <summary>A guest needs no name: the token it is given here is all that binds it to its account.</summary>
sealed class SignIn(Store store, Locations locations) : IFeature
{
    public void Open(Entrance entrance) => entrance.Open("POST", "/users", _ =>
    {
        var (account, token) = store.NewAccount();
        var hero = new Hero { Id = Store.NewId("hero"), Name = "Quillmere", RaceId = Hero.TutorialRace, ClassId = "warrior", Level = 50 };
        locations.Settle(hero);
        account.Heroes.Add(hero);
        return new { account.Id, token };
    });
}
