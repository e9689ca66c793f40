using Practice.Doors;
using Practice.Heroes;
using Practice.Saves;

namespace Practice.Accounts;

/// <summary>A guest needs no name: the token it is given here is all that binds it to its account.</summary>
internal sealed class SignIn(Store store, Newcomers newcomers) : IFeature
{
    public void Open(Entrance entrance) => entrance.Open("POST", "/users", _ =>
    {
        var (account, token) = store.NewAccount();
        account.Heroes.Add(newcomers.Make("Quillmere", Hero.TutorialRace, "warrior", 50));
        return new { account.Id, token };
    });
}
