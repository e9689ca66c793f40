/*
 * Registers one SoundSystem, its effects and the AudioManager with Autofac. The factories run only
 * when something is resolved, and all draw on the same SoundSystem.
 */
using Autofac;
using Engine.Loop;
using Engine.Sound;

namespace QMAudio;

/// <summary>Music and sounds for the whole program. They are heard once <see cref="SoundSystem.Open"/> was called.</summary>
public sealed class AudioManagerInstaller : Module
{
    private static readonly string Tunes = Path.Combine(AppContext.BaseDirectory, "tunes");

    /// <summary>
    /// The tunes are loaded when the installer is constructed, before Load. NONE has no entry, so
    /// AudioManager finds no track for it and falls silent.
    /// </summary>
    public EnumAudioTuple[] Themes { get; init; } =
    [
        new(MusicTheme.MAIN, Tune("main")),
        new(MusicTheme.PROFILE, Tune("profile")),
        new(MusicTheme.HUMAN, Tune("human")),
        new(MusicTheme.ELF, Tune("elf")),
        new(MusicTheme.ORC, Tune("orc")),
        new(MusicTheme.BATTLE, Tune("battle")),
    ];

    /// <summary>In seconds.</summary>
    public float MusicFadeOutTime { get; init; } = 1;

    protected override void Load(ContainerBuilder builder)
    {
        // The names must be those AudioManager sets on the mixer, hence the shared constants.
        builder.Register(c => new SoundSystem(
            c.Resolve<GameLoop>(), Path.Combine(Tunes, "effects.txt"), AudioManager.MUSICVOLUME, AudioManager.MISCVOLUME)).SingleInstance();
        // The board belongs to the SoundSystem, so the container must not dispose of it as well.
        builder.Register(c => c.Resolve<SoundSystem>().Effects).ExternallyOwned();
        builder.Register(c =>
        {
            var sound = c.Resolve<SoundSystem>();
            return new AudioManager(Themes, sound.Mixer, sound.Music, c.Resolve<GameLoop>(), MusicFadeOutTime);
        }).As<IAudioManager>().SingleInstance();
    }

    private static Track Tune(string name) => Track.FromFile(Path.Combine(Tunes, name + ".txt"));
}
