using Autofac;
using Engine.Sound;

namespace QMAudio;

/// <summary>The short sounds of the game, and the door through which every screen plays them.</summary>
public static class Sounds
{
    public const string
        Click = "click", Open = "open", Close = "close", Notice = "notice", Coin = "coin", LevelUp = "levelup", Acclaim = "acclaim", Error = "error",
        Step = "step", Sword = "sword", Bow = "bow", Spell = "spell", Victory = "victory", Defeat = "defeat", Muster = "muster";

    /// <inheritdoc cref="SoundBoard.Play"/>
    public static void Play(string name, float volume = 1, float pitch = 1, float pan = 0) =>
        Project.Current.Scope.ResolveOptional<SoundBoard>()?.Play(name, volume, pitch, pan);
}
