using Engine.Scenes;

namespace UI;

/// <summary>A form that others show and hide, like those for signing in.</summary>
public abstract class DialogWindow : Component
{
    public void SetActive(bool isActive) => Object.SetActive(isActive);
    public void Show() => SetActive(true);
    public void Hide() => SetActive(false);
}
