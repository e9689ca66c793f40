using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace StrategicalMap;

public delegate void OnTalkRequest(string portretId, string npcId);

/// <summary>Somebody of a location to whom the own hero can talk when it stands before him. Over a name with news there is a mark for a while.</summary>
public sealed class NPCBehaviour(MapObject who, Piece piece, RichLabel? name) : Component
{
    private const float Radius = .6f, availableQuestMarkHideTimeout = 20, Glance = .5f;
    private const int ButtonSize = 42;

    private Screen _screen = null!;
    private BoardSigns _signs = null!;
    private Widget? _button;
    private Routine? availableQuestMarkHider;
    private string _name = "";

    public event OnTalkRequest? onTalkRequest;

    public string id => who.DbId;
    public string portretId => who.PortraitId;
    public bool isAroundPlayer { get; private set; }
    /// <summary>Stays after the mark has gone.</summary>
    public bool HasAvailableQuests { get; private set; }

    public void SendTalkRequest() => onTalkRequest?.Invoke(portretId, id);

    /// <param name="text">With the letters of markup made harmless.</param>
    public void SetName(string text)
    {
        _name = text;
        SetQuestMarkActive(availableQuestMarkHider is { IsDone: false });
    }

    public void OfferQuests()
    {
        HasAvailableQuests = true;
        availableQuestMarkHider?.Stop();
        SetQuestMarkActive(true);
        availableQuestMarkHider = Run(HideMark());
    }

    protected override void OnCreate()
    {
        _signs = Object.FindUp<MapSigns>()!.Signs;
        Life.Add(Object.FindUp<Map>()!.Watch(piece, Radius, isNear =>
        {
            isAroundPlayer = isNear;
            if (isNear) _button = _signs.Over(piece, RoundButton("talk", ButtonSize, SendTalkRequest, Say("map.talk")).Named("map.talk"));
            else if (_button != null) _signs.Remove(_button);
        }));
    }

    private void Initialize(Screen screen) => _screen = screen;

    private void SetQuestMarkActive(bool isShown) => name?.Text = isShown ? "<sprite=39>" + _name : _name;

    private IEnumerator HideMark()
    {
        // A window over the map takes nothing of its time.
        for (var seen = 0f; seen < availableQuestMarkHideTimeout; seen += _screen.IsCovered(ScreenLayer.Hud) ? 0 : Glance) yield return new Wait(Glance);
        SetQuestMarkActive(false);
    }
}
