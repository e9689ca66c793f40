using Engine;
using Engine.Scenes;

namespace Quillmere.Shell;

/// <summary>The stored settings take effect when somebody first asks for them.</summary>
public sealed class GameSettingsInitializer : Component
{
    private IGameSettings _gameSettings = null!;

    private void Initialize(IGameSettings gameSettings) => _gameSettings = gameSettings;

    protected override void OnStart() => Log.Info($"Music volume is {_gameSettings.MusicVolume}");
}
