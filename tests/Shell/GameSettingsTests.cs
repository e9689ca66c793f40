/*
 * Checks that game settings act at once on sound and frame limit, and that a second settings
 * object over the same store, which plays the next start, finds them again.
 */
using Autofac;
using Engine.Loop;
using Engine.Settings;
using QMAudio;

namespace Tests.Shell;

public class GameSettingsTests
{
    [Fact]
    public void Choices_take_effect_at_once_and_at_the_next_start()
    {
        var audio = new Audio();
        using var project = new TestProject(install: b => b.RegisterInstance(audio).As<IAudioManager>());
        var (settings, stored, loop) = (Project.Get<IGameSettings>(), Project.Get<StoredSettings>(), Project.Get<GameLoop>());
        Assert.Equal((0.5f, 0.5f, 60), (audio.Music, audio.Misc, loop.FrameLimit));
        // The defaults are written to the store too, without anybody having chosen them.
        Assert.Equal((0.5f, 0.5f), (stored.GetFloat("musicVolume"), stored.GetFloat("miscVolume")));
        Assert.Equal((1, 60), (stored.GetInt("enableChatMessageShow"), stored.GetInt("energySaving")));

        var told = new List<bool>();
        settings.OnChatSettingsChanged += told.Add;
        (settings.MusicVolume, settings.EnergySaving, settings.EnableChatMessageShow, settings.EnableChatMessageShow) = (0.2f, true, false, false);
        Assert.Equal((0.2f, 30), (audio.Music, loop.FrameLimit));
        // Both assignments are reported, although the second changes nothing.
        Assert.Equal([false, false], told);

        var next = new PersistentGameSettings(stored, audio, loop);
        Assert.Equal((0.2f, true, false), (next.MusicVolume, next.EnergySaving, next.EnableChatMessageShow));

        // The key holds a frame limit, not a yes or no: 60 is off, 30 is what switching on writes,
        // and a stored 45 counts as on and is applied as 45.
        stored.Set("energySaving", 45);
        Assert.True(new PersistentGameSettings(stored, audio, loop).EnergySaving);
        Assert.Equal(45, loop.FrameLimit);
    }

    private sealed class Audio : IAudioManager
    {
        public float Music, Misc;
        public void SetMiscVolume(float value) => Misc = value;
        public void SetMusicTheme(MusicTheme themeId) { }
        public void SetMusicVolume(float value) => Music = value;
    }
}
