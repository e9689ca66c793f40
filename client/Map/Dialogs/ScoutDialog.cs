using StrategicalMap;

namespace UI.StrategicMap;

/// <summary>Tells who it is that the player has touched, and whether to attack.</summary>
public sealed class ScoutDialog : UIDialog
{
    private IWarningMessage _question = null!;

    public event Action<string>? targetSelected;

    public void Show(ActiveBehaviour target) =>
        _question.Show(Engine.Widgets.Markup.Escape(target.Name), I18N.Instance.GetString("scouting.attack"), I18N.Instance.GetString("cancel"), () => targetSelected?.Invoke(target.id));

    private void Initialize(IWarningMessage question) => _question = question;
}
