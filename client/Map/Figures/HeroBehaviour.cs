/*
 * Shows a hero with its shield, its caption and its coming and going. Strangers carry name and
 * rank and can be touched; the own hero carries a countdown of its shield instead, driven by a
 * timer that only it has. Shield times reach both the bubble and that caption, and each tick of
 * the timer feeds the bubble again. Changes of visibility are played by the teleport effect, which
 * is added to the same object on creation.
 */
using Engine.Boards;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Timer = Utils.Timer;

namespace StrategicalMap;

/// <summary>A hero on the map: the player's own or another one.</summary>
public sealed class HeroBehaviour : ActiveBehaviour
{
    private const uint Stranger = 0x6A4790;
    private const float OwnSize = 1.15f, StrangerSize = .95f;
    private const int OftenBelow = 120_000;

    private readonly Timer? _timer;
    private readonly TeleportVFX _teleport;
    private Routine? _teleporting;
    /// <summary>
    /// Set once the figure goes from hidden to shown; until then hiding takes the card away at
    /// once, without a whirl.
    /// </summary>
    private bool _wasSeen;

    /// <param name="isOwn">It cannot be touched, and tells instead of its name how long its shield lasts.</param>
    public HeroBehaviour(Map map, string id, string modelId, Figure figure, string heroName, string rankId, bool isOwn = false)
        : base(map, id, modelId, figure, isOwn ? Tone.Own : Stranger, isOwn ? OwnSize : StrangerSize)
    {
        (Name, IsOwn, shield, _teleport) = (heroName, isOwn, new(map.Board), new(map.Board, Piece));
        if (isOwn)
        {
            Collider.Enabled = false;
            Piece.IsFirst = true;
            Life.Add(_timer = new());
            return;
        }
        var rank = rankId == "" ? "" : I18N.Instance.GetServerString($"rank.{rankId}");
        Caption = rank == "" ? Markup.Escape(heroName) : $"{Markup.Escape(heroName)}\n<size=80%><#FFCC00>{rank}</color></size>";
    }

    public bool IsOwn { get; }
    public ShieldBehaviour shield { get; }
    /// <summary>Nobody may attack it now.</summary>
    public bool HasShield => shield.Duration > 0;

    public override void SetHidden(bool hidden)
    {
        // Compared before the base call, which overwrites IsHidden.
        var changes = hidden != IsHidden;
        base.SetHidden(hidden);
        if (!changes) return;
        // A routine still waiting would otherwise switch the card's visibility later, against the
        // newer state.
        _teleporting?.Stop();
        if (hidden && !_wasSeen) Piece.IsVisible = false;
        else _teleporting = Run(hidden ? _teleport.TeleportOut() : _teleport.TeleportIn());
        _wasSeen |= !hidden;
    }

    /// <summary>The hero comes into sight with so much protection left, in milliseconds.</summary>
    public void InitShield(long ms)
    {
        // A shield that is there from the start appears at full strength; one already running only
        // gets its new duration, so a fade under way goes on.
        if (ms > 0 && !HasShield) shield.InitAsActivated(ms);
        else shield.ChangeDuration(ms);
        UpdateShieldText(ms);
    }

    public void ShieldDurationChanged(long ms)
    {
        shield.ChangeDuration(ms);
        UpdateShieldText(ms);
    }

    public override void Draw(BoardBatch batch, float time)
    {
        base.Draw(batch, time);
        shield.Draw(batch, Piece.Shown, Piece.Size, time);
    }

    protected override void OnCreate() => Object.Add(_teleport);

    /// <summary>
    /// The base class sets the collider from this on each change of status or hiding, so the own
    /// hero stays untouchable.
    /// </summary>
    protected override bool IsTouchable => !IsOwn && base.IsTouchable;

    private void UpdateShieldText(long ms)
    {
        if (_timer == null) return;
        if (ms > 1) _timer.StartTimer(ms, SetTimerShieldText, ms <= OftenBelow ? 1 : 60);
        else
        {
            _timer.PauseTimer();
            Caption = "";
        }
    }

    private void SetTimerShieldText(float secondsLeft)
    {
        // The last second counts as over: this stops the timer, empties the caption and lets the
        // bubble fade.
        if (secondsLeft <= 1)
        {
            ShieldDurationChanged(0);
            return;
        }
        // The bounds are exclusive, so 3600 seconds read as 60 minutes. Halves round to the even
        // number: 5400 and 9000 seconds both give 2 hours.
        var (length, unit) = secondsLeft switch
        {
            > 86400 => (86400, "value.days"),
            > 3600 => (3600, "value.hours"),
            > 60 => (60, "value.minutes"),
            _ => (1, "value.seconds"),
        };
        shield.ChangeDuration((long)(secondsLeft * 1000));
        Caption = $"{MathF.Round(secondsLeft / length)} {Say(unit)}.";
    }
}
