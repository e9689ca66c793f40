using Engine.Scenes;
using QM.SceneManagement;

namespace QMAudio;

/// <summary>Brings the music of a screen.</summary>
public abstract class MusicChanger : Component
{
    private IAudioManager _audioManager = null!;

    public MusicTheme themeId { get; set; }

    private void Initialize(IAudioManager audioManager) => _audioManager = audioManager;

    public virtual void ChangeMusic() => _audioManager.SetMusicTheme(themeId);
}

/// <summary>Whenever the screen is shown.</summary>
public sealed class MusicChangerOnEnable : MusicChanger
{
    protected override void OnEnable() => ChangeMusic();
}

/// <summary>When somebody asks for it.</summary>
public sealed class MusicChangerSimple : MusicChanger;

/// <summary>What a location's scene holds to name its music.</summary>
public interface ILocationMusic
{
    MusicTheme musicTheme { get; }
}

/// <summary>Brings the music of the first location that is loaded from now on; one that names none is silent.</summary>
public sealed class MusicChangerStrategicMap : MusicChanger
{
    private void Initialize(ILocationSceneManager locationSceneManager)
    {
        While(() => locationSceneManager.onLoaded += OnLoaded, () => locationSceneManager.onLoaded -= OnLoaded);

        void OnLoaded()
        {
            locationSceneManager.onLoaded -= OnLoaded;
            themeId = Object.Scene.Host.Active?.Root.FindDown<ILocationMusic>().FirstOrDefault()?.musicTheme ?? MusicTheme.NONE;
            ChangeMusic();
        }
    }
}

/// <summary>Takes the place of a sound player where nothing is to be heard.</summary>
public sealed class StubSoundPlayer : Component
{
    public void PlaySound() { }
}
