/*
 * Checks music and volume without a sound device: themes fade on the game loop, volumes reach the
 * mixer, and a loaded location picks its theme. The first two tests use the real audio manager and
 * move time on by hand. The last one puts recording doubles in its place, to see which themes are
 * asked for and how often.
 */
using Autofac;
using Engine.Scenes;
using Engine.Sound;
using QM.SceneManagement;
using QMAudio;

namespace Tests.Shell;

public class AudioTests
{
    [Fact]
    public void Music_fades_from_theme_to_theme_and_the_newest_wish_wins()
    {
        using var project = new Project(b => b.RegisterModule<AudioManagerInstaller>());
        var (audio, music) = (Project.Get<IAudioManager>(), project.Scope.Resolve<SoundSystem>().Music);
        // Moves time in frames of 0.05 seconds, ten for 0.5. The 0.001 swallows the rounding left
        // by repeated subtraction, which could otherwise add a frame.
        void Pass(double seconds) { for (; seconds > 0.001; seconds -= 0.05) project.Loop.Advance(TimeSpan.FromSeconds(0.05)); }

        audio.SetMusicTheme(MusicTheme.MAIN);
        Pass(0.5);
        Assert.Equal(0.5, music.Volume, 0.1);
        // Half faded in: the next change takes it from here and needs half the time to silence.
        audio.SetMusicTheme(MusicTheme.ELF);
        Pass(0.1);
        Assert.Equal(("main", 0.4), (music.Track!.Name, Math.Round(music.Volume, 1)));
        audio.SetMusicTheme(MusicTheme.ORC);
        // The 0.4 still to fade take 0.4 seconds, then the orc theme begins. The elf theme,
        // overtaken before silence, is not what follows.
        Pass(0.6);
        Assert.Equal("orc", music.Track!.Name);
        Pass(1.1);
        Assert.Equal((true, 1), (music.IsPlaying, music.Volume));

        audio.SetMusicTheme(MusicTheme.NONE);
        Pass(1.1);
        // The track has stopped, and the volume is back at 1 instead of staying at the 0 it faded
        // to.
        Assert.Equal((false, 1), (music.IsPlaying, music.Volume));
    }

    [Fact]
    public void Volumes_reach_the_mixer_in_decibels()
    {
        using var project = new Project(b => b.RegisterModule<AudioManagerInstaller>());
        var (audio, mixer) = (Project.Get<IAudioManager>(), project.Scope.Resolve<SoundSystem>().Mixer);
        // Half is 20 * log10(0.5) = -6.02. Zero has no logarithm, so silence is set to -80.
        Assert.Equal([(0, 1), (-6.02, 0.5f), (-80, 0)], (List<(double, float)>)[Music(1), Music(0.5f), Music(0)]);
        audio.SetMiscVolume(0.5f);
        Assert.Equal((-80, -6.02), (mixer.Get("musicVolume"), Math.Round(mixer.Get("miscVolume"), 2)));

        (double, float) Music(float value)
        {
            audio.SetMusicVolume(value);
            return (Math.Round(mixer.Get("musicVolume"), 2), MathF.Round(mixer.Gain("musicVolume"), 2));
        }
    }

    [Fact]
    public void The_map_takes_its_music_from_the_first_location()
    {
        var (audio, locations) = (new Audio(), new Locations());
        using var scene = TestScene.Open(b =>
        {
            b.RegisterInstance(audio).As<IAudioManager>();
            b.RegisterInstance(locations).As<ILocationSceneManager>();
        });
        var left = scene.Root.Add("left");
        left.Add<MusicChangerStrategicMap>();
        // Destroyed before a location loads, so it must not ask for a theme; otherwise NONE would
        // be recorded twice.
        left.Destroy();
        scene.Root.Add("silent").Add<MusicChangerStrategicMap>();
        locations.LoadLocation("heath");
        Assert.Equal([MusicTheme.NONE], audio.Themes);

        scene.Root.Add("map").Add<MusicChangerStrategicMap>();
        scene.Root.Add("wood").Add<Wood>();
        locations.LoadLocation("wood");
        locations.LoadLocation("wood");
        // The second load adds nothing, and neither does the older "silent" one: each takes its
        // theme from the first location it sees loaded.
        Assert.Equal([MusicTheme.NONE, MusicTheme.ELF], audio.Themes);
    }

    private sealed class Wood : Component, ILocationMusic
    {
        public MusicTheme musicTheme => MusicTheme.ELF;
    }

    private sealed class Audio : IAudioManager
    {
        public readonly List<MusicTheme> Themes = [];
        public void SetMiscVolume(float value) { }
        public void SetMusicTheme(MusicTheme themeId) => Themes.Add(themeId);
        public void SetMusicVolume(float value) { }
    }

    private sealed class Locations : ILocationSceneManager
    {
        public event Action? onLoaded;
        public bool IsLocationLoaded => true;
        /// <summary>
        /// Ignores the id and reports at once; the theme depends on the objects in the scene, not
        /// on the name.
        /// </summary>
        public void LoadLocation(string locId) => onLoaded?.Invoke();
        public void UnloadLocation() { }
    }
}
