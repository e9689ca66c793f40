/*
 * Turns game events into calls to the receiver under the service name "devtodev". The constructor
 * fills a table from event to handler; the inherited Handle looks an event up there and ignores
 * one without an entry. Handlers send through Call, under the bare name, or through Event, which
 * adds a prefix. A missing key throws before that call reaches the receiver; AnalyticsEventManager
 * catches it, and calls the handler has already made stand.
 */
namespace QMNet.Analytics;

/// <summary>Hears of everything. What it has no call for itself is an event by a name of ours.</summary>
public sealed class AnalyticDevToDev : AnalyticTable
{
    /// <summary>
    /// Counted in UTF-16 units; only the two texts of ReportError are cut to it.
    /// </summary>
    private const int LongestText = 255;

    /// <summary>
    /// In CurrencyAccrual "earned" stays as it is, and any other type, null included, is told as
    /// "purchased".
    /// </summary>
    public AnalyticDevToDev(IAnalyticsReceiver receiver) : base("devtodev", receiver) =>
        Handlers = new Dictionary<AnalyticEvent, Action<AnalyticData>>
        {
            [AnalyticEvent.LevelUpped] = data => Call("LevelUp", ("level", data.paramInt)),
            [AnalyticEvent.DoTeleport] = data => Event("Teleported", Values(data, "level", "from", "to")),
            [AnalyticEvent.CurrencyAccrual] = data => Call("CurrencyAccrual",
                ("amount", data.paramInt), ("currency", Value(data, "name")), ("kind", Value(data, "type") is "earned" ? "earned" : "purchased")),
            [AnalyticEvent.InAppPurchase] = data => Call("InAppPurchase",
                Values(data, "purchaseId", "purchaseType", "purchaseAmount", "purchasePrice", "purchaseCurrency")),
            [AnalyticEvent.IsCheater] = _ => Call("Cheater"),
            [AnalyticEvent.HeroData] = data =>
            {
                // Sent before TellHero, so the id is told even when "nameHero" is missing and
                // TellHero throws.
                Call("UserId", ("id", Value(data, "heroId")));
                TellHero(data);
            },
            [AnalyticEvent.ChangeHero] = data =>
            {
                Call("ReplaceUserId", ("from", Value(data, "oldHeroId")), ("to", Value(data, "newHeroId")));
                TellHero(data);
            },
            [AnalyticEvent.EmailUser] = data => Call("UserEmail", ("email", Value(data, "emailUser"))),
            [AnalyticEvent.ReportError] = data => Event("Error", [("NameError", Cut(Value(data, "condition"))), ("stackTrace", Cut(Value(data, "stackTrace")))]),
            [AnalyticEvent.AccountDialogResult] = data => Event("AccountDialog", Values(data, "answer")),
            [AnalyticEvent.StartBattle] = data => Event("StartBattle", Values(data, "idMob", "idBattle")),
            [AnalyticEvent.FinishBattle] = TellBattle,
            [AnalyticEvent.CreateHero] = data => Event("CreateFirstHero", Values(data, "timeCreateHero")),
            [AnalyticEvent.OpenLoading] = data => Event(data.paramInt == 0 ? "OpenLoadingScreen" : "OpenScreenBeforeBattle", []),
            [AnalyticEvent.CloseLoading] = data =>
                Event(data.paramInt == 1 ? "CloseLoadingScreen" : "CloseScreenBeforeBattle", [("Time", Value(data, "time"))]),
            [AnalyticEvent.ViewedPostTutor] = data => Event("ViewedPostTutor", Values(data, "countClick", "timeViewed")),
            [AnalyticEvent.BarracksEntered] = data => Event("BarracksEntered", [("LevelHero", data.paramInt)]),
        };

    protected override IReadOnlyDictionary<AnalyticEvent, Action<AnalyticData>> Handlers { get; }

    public override void InitAnalytic() => Call("Init");

    /// <summary>
    /// "Error" reaches the receiver as "QM2.Error"; names given straight to Call carry no prefix.
    /// </summary>
    private void Event(string name, IEnumerable<(string, object)> values) => Call("QM2." + name, values);

    /// <summary>
    /// Serves HeroData and ChangeHero, so both must bring "nameHero", "userId" and "race" besides
    /// their ids.
    /// </summary>
    private void TellHero(AnalyticData data)
    {
        Call("UserName", ("name", Value(data, "nameHero")));
        Call("UserData", Values(data, "userId", "race"));
    }

    /// <summary>In three parts, as the service takes only so many values at once.</summary>
    private void TellBattle(AnalyticData data)
    {
        // Goes into all three parts, as it is what ties them together.
        var id = ("BattleId", Value(data, "battleId"));
        Event("FinishBattle_V2_Path1", [id, .. Named(
            ("Strength_Hero", "strengthHero"), ("Stamina_Hero", "staminaHero"), ("Intellect_Hero", "intellectHero"), ("Resistance_Hero", "resistanceHero"),
            ("Strength_Mob", "strengthMob"), ("Stamina_Mob", "staminaMob"), ("Intellect_Mob", "intellectMob"), ("Resistance_Mob", "resistanceMob"))]);
        // The second name of each pair is looked up letter for letter, "usignAutoBattle" included.
        // If one is missing, the first part is already out, and neither this one nor the third
        // follows.
        Event("FinishBattle_V2_Path2", [id, .. Named(
            ("Using_AutoBattle", "usignAutoBattle"), ("Time_Battle_from_StrategicMap", "timeBattleFromStrategicMap"),
            ("Type_Battle", "typeBattle"), ("Result_Battle", "resultBattle"), ("Template_Enemy", "templateEnemy"),
            ("Loss_Hero_Leadership_%", "lossHeroLeadership"), ("(Str+Sta+Int+Res+)/Lvl_Mob", "(str+sta+int+res)/lvl_Mob")),
            .. Values(data, "SpentMagicPlayer", "SpentMagicEnemy")]);
        // The ratio keys are picked from whatever the event holds, so their number varies and may
        // be zero.
        Event("FinishBattle_V2_Path3", [.. Values(data, "LevelPlayer", "LevelEnemy"), id, .. Values(data, All(data).Keys.Where(key => key.Contains("Ratio_Army_%")))]);

        IEnumerable<(string, object)> Named(params (string Name, string Key)[] names) => names.Select(one => (one.Name, Value(data, one.Key)));
    }

    /// <summary>
    /// A text of 300 characters keeps its first 255, one of exactly 255 stays whole, and null
    /// becomes an empty text.
    /// </summary>
    private static string Cut(object text) => $"{text}" is { Length: > LongestText } all ? all[..LongestText] : $"{text}";
}
