using System.Collections;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>Whose turn it is, in the colour of that side, and how long it still lasts.</summary>
internal sealed class TurnStateView
{
    private const float SwitchTurnEffectTime = .4f;
    /// <summary>Of any time below ten minutes, or all would move with each second.</summary>
    private const int TimeWidth = 40;

    private readonly Drawn _own = Plate(Tone.Own), _opponent = Plate(Tone.Enemy);
    private readonly RichLabel _turnText, _time;
    private readonly GameLoop _loop;
    private Routine? _effect;
    private bool _isPlayers, _isAuto;

    public TurnStateView(GameLoop loop, bool isPlayers)
    {
        (_loop, _isPlayers) = (loop, isPlayers);
        Widget = Layers(_own, _opponent,
            Row(10,
                Icon("hourglass", 19),
                Ui.Text("", TextStyle.Caption).As(out _turnText),
                Ui.Text("", TextStyle.Count).With(time => time.MinWidth = TimeWidth).As(out _time))
                .At(Spot.Middle).Inside(16, 5, 16, 5));
        Fade(1);
        ShowText();
    }

    public Widget Widget { get; }

    public void SetTurn(bool isPlayers)
    {
        if (_isPlayers == isPlayers) return;
        _isPlayers = isPlayers;
        ShowText();
        _effect?.Stop();
        _effect = _loop.Routines.Run(SwitchTurnEffect());
    }

    /// <summary>The server plays the player's turns.</summary>
    public void ActivateAutoBattle(bool isOn)
    {
        _isAuto = isOn;
        ShowText();
    }

    public void ShowTime(string time) => _time.Text = time;

    private static Drawn Plate(uint side) => new Drawn(Skin.Banner(side), 0, 0) { Width = null, Height = null }.Fill();

    private void ShowText() => _turnText.Text = Say(
        !_isPlayers ? "battler.screen.opponent.turn" : _isAuto ? "battler.screen.autobattle" : "battler.screen.player.turn");

    private IEnumerator SwitchTurnEffect()
    {
        for (var start = _loop.Now; _loop.Now - start < SwitchTurnEffectTime;)
        {
            Fade((float)(_loop.Now - start) / SwitchTurnEffectTime);
            yield return null;
        }
        Fade(1);
    }

    private void Fade(float done)
    {
        (_own.Tint, _opponent.Tint) = (Color.White * (_isPlayers ? done : 1 - done), Color.White * (_isPlayers ? 1 - done : done));
        _loop.Redraw.Request();
    }
}
