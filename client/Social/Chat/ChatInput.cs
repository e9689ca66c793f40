/*
 * Offers a text field with a send button, or in their place a notice naming the level that opens
 * the chat. The constructor and each level-up run UpdateInput, which asks the gate which of the
 * two to show. Enter and the button both end in Send, which empties the field and hands the text
 * to OnSendRequest with a callback that can put it back.
 */
using ContentManagers;
using Engine.Widgets;
using Player;
using static Engine.Widgets.Ui;

namespace Chat;

/// <summary>Where the player writes, once his hero has the level for it.</summary>
public sealed class ChatInput
{
    private const int LongestMessage = 490, ButtonSize = 36;

    private readonly LevelDependentRestrictor? _restrictor;
    private readonly IHeroStateHolder _heroState;
    private readonly TextInput _inputField;
    private readonly Widget _writing, _disableInfo;

    public ChatInput(LevelGates gates, IHeroStateHolder heroState, IStateController stateController, string id)
    {
        (_restrictor, _heroState) = (gates.Find("chat"), heroState);
        Root = Layers(
            Row(8,
                new TextInput { MostLetters = LongestMessage, Hint = Say("chat.input.placeholder.inputwindow") }.FillWide().Named($"{id}.input").As(out _inputField),
                RoundButton("quill-ink", ButtonSize, Send, Say("chat.send")).Named($"{id}.send")).FillWide().As(out _writing),
            Text(Say("chat.input.block").Fill(_restrictor?.Level ?? 1), TextStyle.Dim).At(Spot.Middle).As(out _disableInfo)).High(ButtonSize + 2).FillWide();
        _inputField.Entered += _ => Send();
        stateController.OnLevelUpped += UpdateInput;
        UpdateInput();
    }

    /// <summary>Takes what was written, and what gives it back when it could not be sent.</summary>
    public event Action<string, Action>? OnSendRequest;

    public Widget Root { get; }

    public void Focus()
    {
        if (_writing.Visible) _inputField.Focus();
    }

    public void Clear() => _inputField.Text = "";

    public void AddToMessage(string text)
    {
        _inputField.Text += text;
        Focus();
    }

    private void UpdateInput()
    {
        // Without a gate this compares null with false, which differ, so the chat is open.
        _writing.Visible = _restrictor?.IsAvailable(_heroState) != false;
        _disableInfo.Visible = !_writing.Visible;
    }

    private void Send()
    {
        var text = _inputField.Text;
        // Emptied before the event is raised, as the callback restores only into an empty field:
        // clearing it afterwards would wipe a text that a listener gave back at once.
        _inputField.Text = "";
        OnSendRequest?.Invoke(text, () =>
        {
            // If "hello" is refused after the player has begun "hm", the field keeps "hm".
            if (_inputField.Text == "") _inputField.Text = text;
        });
    }
}
