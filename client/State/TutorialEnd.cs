using QM.SceneManagement;

namespace QMNet;

/// <summary>
/// The end of the tutorial where nobody heard the server tell of it: the hero that is played has retired, and the account says so.
/// </summary>
public sealed class TutorialEnd
{
    private readonly IScenesManager _scenes;

    public TutorialEnd(IBattleNetManager battle, IScenesManager scenes)
    {
        _scenes = scenes;
        battle.AddPersistentHandler("Battle.State", _ => HeroAPI.HasWonLast = null);
        battle.AddPersistentHandler("Battle.Finished", outcome => HeroAPI.HasWonLast = outcome.Text("status") is not ("loss" or "retreat"));
    }

    /// <summary>To be asked whenever the account was: nothing that is wanted of a retired hero can come true.</summary>
    /// <returns>False when there is no such end. Else the player is on his way to his own hero already.</returns>
    public bool Follow()
    {
        if (!HeroAPI.IsSuperHero || UserAPI.isSuperHero) return false;
        // Each scene of farewell knows how it ended. Who has not seen that is told neither.
        if (HeroAPI.HasWonLast is { } isWon) _scenes.LoadPostTutor(isWon);
        else _scenes.LoadLogin();
        return true;
    }
}
