using Engine.Boards;
using Engine.Painting;

namespace StrategicalMap;

/// <summary>Somebody whom the server plays: a beast or a band. Beaten, it lies there until the server revives it.</summary>
public sealed class BotBehaviour : ActiveBehaviour
{
    private const float Size = .84f;
    private const string QuestMark = "<sprite=39>";

    private readonly string _nameColor;
    private readonly BotAnimation _respawnAnimation;
    private readonly uint? _glow;
    private bool _isQuestTarget;

    /// <param name="nameColor">Only names with a colour are shown.</param>
    /// <param name="attractiveness">Why one might want to meet it; it shines in that light.</param>
    public BotBehaviour(Map map, string id, string modelId, Figure figure, string templateId, string nameColor, string attractiveness)
        : base(map, id, modelId, figure, Tone.Enemy, Size)
    {
        (Name, TemplateId, _nameColor) = (I18N.Instance.GetServerString($"bot.{templateId}"), templateId, nameColor == "" ? "" : $"<color={nameColor}>");
        _respawnAnimation = new(map.Board, Piece);
        _glow = BotGlowingStorage.Attractiveness.TryGetValue(attractiveness, out var colour) ? colour : null;
        Write();
    }

    /// <summary>What quests call it by.</summary>
    public string TemplateId { get; }
    /// <summary>The ground on which it attacks; null when it never does.</summary>
    public BotAggressiveness? Zone { get; set; }

    public void SetQuestTarget(bool isActive)
    {
        if (_isQuestTarget == isActive) return;
        _isQuestTarget = isActive;
        Write();
    }

    public override void SetStatus(string status)
    {
        var before = Status;
        base.SetStatus(status);
        if (Status == HeroStatus.PostBattle) _respawnAnimation.Fall();
        else if (before == HeroStatus.PostBattle) _respawnAnimation.Respawn();
    }

    /// <summary>Out of the hero's sight a bot stays where it was seen last; it only no longer stirs.</summary>
    public override void SetHidden(bool hidden)
    {
        base.SetHidden(hidden);
        _respawnAnimation.IsVisible = !hidden;
    }

    public override void Draw(BoardBatch batch, float time)
    {
        base.Draw(batch, time);
        var glow = Map.Board.Atlas.Glow();
        if (_glow is { } colour) batch.Lay(glow, Piece.Shown, 2.6f, Tone.Light(colour, .55f + .15f * MathF.Sin(time * 2)));
        if (Status == HeroStatus.Map) Zone?.Draw(batch, Piece.Shown, time);
        _respawnAnimation.Draw(batch);
    }

    protected override void OnCreate() => Object.Add(_respawnAnimation);

    protected override bool IsTouchable => Status == HeroStatus.Map;

    private void Write() => Caption = Name == "" ? "" : _isQuestTarget ? $"{_nameColor}{QuestMark}{Name}" : _nameColor == "" ? "" : _nameColor + Name;
}
