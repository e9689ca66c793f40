using Engine.Scenes;
using Microsoft.Xna.Framework.Input;
using QM.SceneManagement;
using UI;

namespace Quillmere.Shell;

/// <summary>Escape closes the uppermost dialog; with none open it asks whether to leave the game.</summary>
public sealed class BackButtonHandler
{
    public BackButtonHandler(GameWindow window, SceneHost scenes, DialogStack dialogs, IWarningMessage warningMessage)
    {
        window.Screen.Keyboard.Listen(key =>
        {
            // A battle has ways of its own to be left.
            if (key != Keys.Escape || scenes.IsLoaded(SceneNames.Battler)) return false;
            dialogs.Back();
            return true;
        });
        var texts = I18N.Instance;
        dialogs.SteppedBackFromNothing += () =>
            warningMessage.Show(texts.GetString("warning.quitting.game"), texts.GetString("warning.quit"), texts.GetString("cancel"), window.Leave);
    }
}
