using Engine.Painting;
using Engine.Widgets;
using Player;
using Tasks;

namespace UI.Quests;

/// <summary>
/// People of the stories speak at the foot of the screen, letter by letter. The first tap shows the whole text, the next one
/// ends it; a question ends with its answer. Whoever lets them speak is told of it and closes the window.
/// </summary>
public sealed class QuestNodeTeller : SideWindow
{
    private const string Yes = "quests.make-active-positive", No = "quests.make-active-negative";
    private static readonly GeneralQuestionNode YesNoAnswers = new([new(Yes), new(No)], "quests.make-active-question");

    private Screen _screen = null!;
    private IHeroStateHolder _heroState = null!;
    private QuestNodeTellerLayout _layout = null!;
    private AnimatorLetter _text = null!;
    /// <summary>What a tap does once the text can be read.</summary>
    private Action _end = () => { };

    public void ShowTextNode(TextNode node, Action onOk)
    {
        UIManager.GetComponent<AvailableQuestsDialog>()?.Hide();
        Speak(node, [], onOk);
    }

    /// <param name="onAnswer">Takes the answer's id.</param>
    public void ShowQuestionNode(QuestionNode node, Action<string> onAnswer)
    {
        UIManager.GetComponent<AvailableQuestsDialog>()?.Hide();
        Ask(node, onAnswer);
    }

    /// <summary>Whether the player wants to follow this quest from now on.</summary>
    public void ShowMakeQuestActiveDialog(Action<bool> onAnswer) => Ask(YesNoAnswers, answer => onAnswer(answer == Yes));

    public void CloseTeller() => base.Hide();

    /// <summary>Escape: to go without having read or answered would leave the story standing.</summary>
    public override void Hide() => Tap();

    protected override void Accept() => Tap();

    protected override Widget Build() => _layout.Root;

    private void Initialize(Screen screen, IHeroStateHolder heroState, PictureTable pictures)
    {
        (_screen, _heroState, _layout) = (screen, heroState, new(pictures, Tap));
        _text = new(_layout.Text);
    }

    private void Ask(QuestionNode node, Action<string> onAnswer) =>
        Speak(node, node.answers.Select(answer => (TextOf(answer), (Action)(() => onAnswer(answer.id)))), () => { });

    private void Speak(TextNode node, IEnumerable<(string Text, Action Choose)> answers, Action end)
    {
        _end = end;
        _layout.Show(node.portraitId, answers.Select(answer => (answer.Text, (Action)(() => Choose(answer.Choose)))));
        Show();
        _text.StartAnimation(node.GetText(_heroState.Identity), _layout.ShowAnswers);
    }

    /// <summary>A key that was meant for a battle's result must not end what a loading screen still hides.</summary>
    private void Tap()
    {
        if (_screen.IsCovered(ScreenLayer.Notices)) return;
        if (_text.IsAnimating) ShowAll();
        else _end();
    }

    /// <summary>Answers have their places from the beginning but are seen only after the text; until then a tap there is like any other.</summary>
    private void Choose(Action answer)
    {
        if (_text.IsAnimating) ShowAll();
        else answer();
    }

    private void ShowAll()
    {
        _text.StopAnimation();
        _layout.ShowAnswers();
    }

    /// <summary>People have words for when there is nothing to say.</summary>
    private string TextOf(QuestionNodeAnswer answer)
    {
        if (answer.GetText(_heroState.Identity) is { Length: > 0 } text) return text;
        var common = Enumerable.Range(1, 5).Select(i => I18N.Instance.GetServerString($"quests.common_answer.{i}")).Where(words => words != "").ToArray();
        return common.Length > 0 ? common[Random.Shared.Next(common.Length)] : ">";
    }
}
