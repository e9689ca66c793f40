using System.Text.Json.Nodes;
using QMNet.Packets.User;
using Utils.WebRequest;

namespace QMNet;

/// <summary>The door to the signed-in account: its heroes, its purse, and what can be asked of the server for it.</summary>
public static class UserAPI
{
    private static UserState State => Project.Get<UserState>();

    public static string premium { get => State.premium; set => State.premium = value; }
    public static long premiumDuration { get => State.premiumDuration; set => State.premiumDuration = value; }
    public static long crystals { get => State.crystals; set => State.crystals = value; }
    public static double quillcoins { get => State.quillcoins; set => State.quillcoins = value; }
    public static List<HeroInfo> heroes => State.heroes;
    public static int maxHeroes => State.maxHeroes;
    public static bool isBanned => State.isBanned;
    public static string superHeroId { get => State.superHeroId; set => State.superHeroId = value; }
    public static int starCount => State.starCount;
    public static JsonArray? gachas => State.gachas;

    public static string userId => LoginAPI.UserId;
    public static bool isSuperHero => superHeroId != "";
    public static bool IsTutorEnded() => LoginAPI.HasUser && !isSuperHero;

    /// <summary>A failure that ends the game: its kind by code, then what the server said.</summary>
    public static string GetFatalError(string err, string code) => I18N.Instance.GetFatalError(code, err);

    public static void GetUserState(Action? onSuccess, Action<string>? onFail) => GetUserState(onSuccess, onFail, null);

    /// <summary>Once somebody else has signed in, what is known of the former account is nobody's any more: then nothing is called.</summary>
    /// <param name="onUnknown">The server does not know the account, or not its token. Without it, that is a failure too.</param>
    public static void GetUserState(Action? onSuccess, Action<string>? onFail, Action? onUnknown)
    {
        var asked = userId;
        var request = WebRequest.Get(ServerUrl.Http($"users/{asked}/state"));
        request.Run(answer => answer as JsonObject, answer =>
        {
            if (asked != userId) return;
            State.Parse(State.Answer = answer);
            AbstractAuth.LoginFailed = false;
            onSuccess?.Invoke();
        }, error =>
        {
            if (asked != userId) return;
            if (request.IsUnknownCaller && onUnknown != null) onUnknown();
            else onFail?.Invoke(GetFatalError(error, "2008"));
        });
    }

    /// <summary>Keeps what the server has just told for the start screen, which would ask for the same.</summary>
    public static void KeepUserState() => State.Kept = State.Answer;

    /// <summary>Takes in what was kept, once; false when there is nothing, so that the server is to be asked.</summary>
    public static bool RecallUserState()
    {
        if (State.Kept is not { } kept) return false;
        State.Kept = null;
        State.Parse(kept);
        return true;
    }

    /// <summary>
    /// The new hero becomes the one that is played. After a failure it may be there all the same, and paid for: only its answer
    /// was lost. So the server is asked once more before anybody creates another.
    /// </summary>
    public static void AddHero(string heroName, string race, string heroClass, Action? onSuccess, Action<string>? onFail)
    {
        HashSet<string> known = [.. heroes.Select(hero => hero.heroId)];
        WebRequest.Post(ServerUrl.Http($"users/{userId}/add-hero"), new AddHero(heroName, race, heroClass)).Run(
            answer => answer.Text("heroId") is { Length: > 0 } heroId ? heroId : null, Play, error =>
            {
                void Fail(string _) => onFail?.Invoke(GetFatalError(error, "2009"));
                GetUserState(() =>
                {
                    if (heroes.Find(hero => !known.Contains(hero.heroId) && hero.heroName == heroName.Trim()).heroId is { } heroId) Play(heroId);
                    else Fail(error);
                }, Fail);
            });

        void Play(string heroId)
        {
            HeroAPI.SetHeroId(heroId, false);
            onSuccess?.Invoke();
        }
    }

    public static void DeleteHero(string heroId, Action? onSuccess, Action<string>? onFail) =>
        WebRequest.Post(ServerUrl.Http($"users/{userId}/delete-hero"), new DeleteHero(heroId)).Run(_ =>
        {
            heroes.RemoveAll(hero => hero.heroId == heroId);
            HeroAPI.SetHeroId("", false);
            onSuccess?.Invoke();
        }, onFail);

    /// <summary>The last count holds, however slow the server is: two that are under way together could overtake each other.</summary>
    public static void SetStars(int count)
    {
        var isSending = State.StarsToSend != null;
        State.StarsToSend = count;
        if (!isSending) SendStars(State, count);
    }

    private static void SendStars(UserState state, int count) =>
        WebRequest.Put(ServerUrl.Http($"users/{userId}/stars/{ParserPlatform}/{count}")).Run(_ => state.starCount = count, null).OnComplete(() =>
        {
            if (state.StarsToSend is { } next && next != count) SendStars(state, next);
            else state.StarsToSend = null;
        });

    /// <summary>An order that concerns the account; what comes of it is pushed.</summary>
    public static void SendUserData(string data, string resource, Action? onSuccess, Action<string>? onFail) =>
        WebRequest.Post(ServerUrl.Http($"users/{userId}/{resource:ready}"), data).Run(_ => onSuccess?.Invoke(), onFail);

    public static void RefreshGacha(Action<string>? onFail) => SendUserData(" ", "gacha", null, onFail);

    /// <summary>How the server calls the kind of device the player uses.</summary>
    public static string ParserPlatform => UserState.ParserPlatform;
}
