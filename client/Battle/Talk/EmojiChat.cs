using System.Collections;
using System.Globalization;
using Engine.Loop;
using Engine.Painting;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using QMNet;

namespace Quillmere.Battle;

/// <summary>
/// The opponents make faces at each other. What the player picks is seen when the server repeats it, and only then the button
/// takes a rest.
/// </summary>
public sealed class EmojiChat() : View(ScreenLayer.Scene)
{
    private const float Cooldown = 3.5f;

    private EmojiChatLayout _layout = null!;
    private BattleController _controller = null!;
    private PictureTable _pictures = null!;
    private GameLoop _loop = null!;
    private Routine? _playerBubble, _opponentBubble, _rest;

    private void Initialize(BattleModel model, BattleController controller, PictureTable pictures, GameLoop loop)
    {
        (_controller, _pictures, _loop) = (controller, pictures, loop);
        _layout = new(model.PlayerIsAggressor, pictures, Toggle, SentMessage);
    }

    protected override Widget Build() => _layout.Root;

    protected override void OnStart() => Life.Add(Screen.Keyboard.Listen(key =>
    {
        if (key != Keys.Escape || !_layout.Choices.Visible) return false;
        Toggle();
        return true;
    }, ScreenLayer.Scene));

    private void Toggle() => _layout.Choices.Visible = !_layout.Choices.Visible;

    private void SentMessage(int num)
    {
        Toggle();
        _controller.Send(num.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Whatever else people may write here is no face.</summary>
    public void ShowMessage(NewMessage info)
    {
        if (!int.TryParse(info.msg, NumberStyles.None, CultureInfo.InvariantCulture, out var num)) return;
        if (info.participantId == HeroAPI.HeroId)
        {
            _rest?.Stop();
            _rest = Run(Rest());
            Say(ref _playerBubble, _layout.Player, num);
        }
        else Say(ref _opponentBubble, _layout.Opponent, num);
    }

    /// <summary>There is nobody left to talk to.</summary>
    public void DisableButton()
    {
        _layout.Button.Visible = false;
        if (_layout.Choices.Visible) Toggle();
    }

    private void Say(ref Routine? running, SpeechBubble bubble, int num)
    {
        var face = BattleFace.All[num < BattleFace.All.Count ? num : 0];
        running?.Stop();
        running = Run(bubble.Show(face, _pictures["faces/" + face.Trigger], _loop));
    }

    private IEnumerator Rest()
    {
        _layout.Button.Enabled = false;
        yield return new Wait(Cooldown);
        _layout.Button.Enabled = true;
    }
}
