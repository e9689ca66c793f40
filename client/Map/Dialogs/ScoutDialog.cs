using System.Collections;
using System.Globalization;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Player;
using QMNet;
using QMNet.Packets.Reflection;
using StrategicalMap;

namespace UI.StrategicMap;

/// <summary>
/// Tells what stands behind a figure of the map before there is a fight with it. It also shows who has challenged the
/// player to a duel; then whoever opens it listens to <see cref="OnAcceptDuel"/> and <see cref="OnCancelDuel"/>.
/// </summary>
public sealed class ScoutDialog : UIDialog
{
    /// <summary>A scout who finds nobody does not come back.</summary>
    private const float Patience = 5;

    /// <summary>In the order of <see cref="ScoutingReport.Characteristics"/>.</summary>
    internal static readonly string[] Skills = ["strength", "stamina", "intellect", "resistance"];

    private IHeroStateHolder _state = null!;
    private IHeroSkills _skills = null!;
    private IReflectionNetManager _reflection = null!;
    private BattlerUnits _units = null!;
    private PictureTable _pictures = null!;
    private WindowFrame? _frame;
    private Routine? _waiting;
    private string _targetId = "";

    /// <summary>The player wants to fight the one with this id.</summary>
    public event Action<string>? targetSelected;
    /// <summary>He wants to know more of this hero. Without a listener there is no button for it.</summary>
    public event Action<ShortHeroProfile>? profileSelected;
    /// <summary>One of them answers a challenge, once: a dialog that closes in any other way declines.</summary>
    public event Action? OnAcceptDuel, OnCancelDuel;

    internal event Action? Changed;

    public string HeroName { get; private set; } = "";
    public Figure Picture { get; private set; } = PictureTable.Unknown;
    /// <summary>The colour of its card.</summary>
    public uint Side { get; private set; }
    public ScoutingReport Report { get; private set; } = new();
    public bool IsLoading { get; private set; }
    /// <summary>The one shown has challenged the player.</summary>
    public bool IsChallenged { get; private set; }
    public bool HasProfile => !IsChallenged && Report.UserId != "" && profileSelected != null;
    public bool HasDuel { get; private set; }
    public bool CanAskForDuel => !IsLoading && Report.UserId != "" && !Busy.IsBusy;

    protected internal override WindowFrame Frame => _frame ??= ScoutLayout.Make(this, _units);
    protected internal override bool IsUrgent => IsChallenged;

    private void Initialize(IHeroStateHolder state, IHeroSkills skills, IReflectionNetManager reflection, BattlerUnits units, PictureTable pictures)
    {
        (_state, _skills, _reflection, _units, _pictures) = (state, skills, reflection, units, pictures);
        Busy.Changed += () => Changed?.Invoke();
        reflection.AddPersistentHandler("Reflection.Scouted", found =>
        {
            // A scout who comes late must not describe the challenger.
            if (!IsChallenged) Fill(Report.With(found, _state.Stats.Level));
        });
        reflection.AddPersistentHandler("Reflection.HeroIsAttacked", _ =>
        {
            _targetId = "";
            Leave(); // other windows wait beneath the question, and only a battle closes them
        });
    }

    /// <summary>Sends a scout to a figure of the map.</summary>
    public void Show(ActiveBehaviour target) => Show(target.id, target.Name, target.Figure, target.Side, target is BotBehaviour);

    public void Show(string id, string name, Figure picture, uint side, bool isBot)
    {
        (_targetId, IsChallenged, HasDuel) = (id, false, !isBot);
        _reflection.SendPacket(new Scout(id));
        Ask(name == "" ? Say("battler.screen.opponent") : name, picture, side);
    }

    /// <summary>Somebody challenges the player; who it is follows.</summary>
    public void ShowDuel()
    {
        (_targetId, IsChallenged, HasDuel) = ("", true, false);
        Ask(ChallengeOf(ScoutingReport.Unknown), PictureTable.Unknown, Tone.Enemy);
    }

    public void OnDuelProfile(DuelAPI.HeroProfile hero)
    {
        (HeroName, Picture) = (ChallengeOf(hero.name), _pictures[$"heroes/{hero.raceId}{hero.classId}"]);
        Fill(new()
        {
            Level = Write(hero.level), Mana = Write(hero.maxMana),
            Characteristics = [Write(hero.strength), Write(hero.stamina), Write(hero.intellect), Write(hero.resistance)],
            Army = [.. hero.troops.Select(t => new ScoutingReport.Troop(t.unitId, t.level, BattlerUnits.CountOf(t.count)))],
        });
    }

    public void SendAttackRequest()
    {
        var target = _targetId;
        UIManager.Close();
        if (target != "") targetSelected?.Invoke(target);
    }

    public void OpenProfile() => profileSelected?.Invoke(new(Report.UserId, Report.HeroId, HeroName));

    public void AskForDuel()
    {
        var (userId, heroId) = (Report.UserId, Report.HeroId);
        if (Order((taken, refused) => DuelAPI.RequestDuel(userId, heroId, taken, refused))) UIManager.Close();
    }

    /// <summary>1 when the opponent has more of it than the player, -1 when less, 0 when it is the same or nobody knows.</summary>
    internal int Compare(int characteristic) =>
        long.TryParse(Report.Characteristics[characteristic], NumberStyles.Integer, CultureInfo.InvariantCulture, out var theirs)
            ? theirs.CompareTo(_skills.GetSkill(Skills[characteristic])) : 0;

    internal int CompareLevel() =>
        int.TryParse(Report.Level, NumberStyles.Integer, CultureInfo.InvariantCulture, out var level) ? level.CompareTo(_state.Stats.Level) : 0;

    internal void AcceptDuel()
    {
        var accept = OnAcceptDuel;
        (OnAcceptDuel, OnCancelDuel) = (null, null);
        Leave();
        accept?.Invoke();
    }

    internal void CancelDuel() => Leave();

    /// <summary>A challenge comes by itself, and must not be taken up by a key that was meant for something else.</summary>
    protected internal override void Accept()
    {
        if (!IsChallenged) SendAttackRequest();
    }

    protected internal override void Close()
    {
        _waiting?.Stop();
        var decline = OnCancelDuel;
        (OnAcceptDuel, OnCancelDuel) = (null, null);
        decline?.Invoke();
    }

    private void Ask(string name, Figure picture, uint side)
    {
        (HeroName, Picture, Side, Report, IsLoading) = (name, picture, side, new(), true);
        Changed?.Invoke();
        UIManager.TryToPush(this);
        _waiting?.Stop();
        if (!IsChallenged) _waiting = Run(Wait());
    }

    private void Fill(ScoutingReport report)
    {
        (Report, IsLoading) = (report, false);
        Changed?.Invoke();
    }

    private IEnumerator Wait()
    {
        yield return new Wait(Patience);
        if (IsLoading) Fill(Report);
    }

    private static string ChallengeOf(string name) => Say("duel.title").Fill(name);
    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
