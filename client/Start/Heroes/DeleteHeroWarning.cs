using Engine.Widgets;
using QMNet;
using UI;

namespace StartedScreen;

/// <summary>Deletes a hero, once the player has typed a word by which he shows that he means it.</summary>
public sealed class DeleteHeroWarning : UIDialog
{
    private readonly DeleteHeroLayout _layout;
    private readonly string _deleteConfirmationText = Say("start.screen.deletehero.confirmationtext");
    private IErrorHandler _errorHandler = null!;
    private Action? _deleteAction;
    private string _heroId = "";

    public DeleteHeroWarning()
    {
        _layout = new(_deleteConfirmationText);
        _layout.Delete.Click += DeleteHero;
        _layout.Cancel.Click += UIManager.Back;
        _layout.Input.Changed += TextChanged;
    }

    protected internal override WindowFrame Frame => _layout.Frame;

    private void Initialize(IErrorHandler errorHandler) => _errorHandler = errorHandler;

    /// <param name="deleteAction">Called when the hero is gone.</param>
    public void Open(string heroId, Action deleteAction)
    {
        (_heroId, _deleteAction) = (heroId, deleteAction);
        var name = UserAPI.heroes.Find(hero => hero.heroId == heroId).heroName;
        _layout.Message.Text = Say("start.screen.deletehero.message").Fill(Markup.Escape(name), _deleteConfirmationText);
        _layout.Input.Text = "";
        TextChanged("");
        UIManager.TryToPush(this);
        _layout.Input.Focus();
    }

    protected internal override void Accept() => _layout.Delete.PressByKey();

    /// <summary>Without a word to type, as when its text is missing, nothing is deleted.</summary>
    private void TextChanged(string text) =>
        _layout.Delete.Enabled = _deleteConfirmationText != "" && text.Equals(_deleteConfirmationText, StringComparison.InvariantCultureIgnoreCase);

    private void DeleteHero()
    {
        var deleted = _deleteAction;
        Order((taken, refused) => UserAPI.DeleteHero(_heroId, () =>
        {
            taken();
            // The hero is gone, whatever the player looks at by now.
            if (IsAlive) deleted?.Invoke();
        }, refused), Leave);
    }

    protected override void Refuse(string error) => _errorHandler.HandleError(I18N.Instance.GetFailure(error));
}
