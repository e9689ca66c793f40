namespace Player;

/// <summary>
/// What was pushed while the event bus was away never comes. Whoever builds on pushed events is registered as this, too, and
/// makes good what it has missed. It is asked once the line is back, never during a battle; <see cref="QMNet.HeroAPI.PlayerJSON"/>
/// and <see cref="QMNet.UserAPI"/> have just been brought up to date.
/// </summary>
public interface ICatchUp
{
    /// <summary>Compares what the player sees with what the server says now, and takes over what differs.</summary>
    /// <param name="done">
    /// To be called once: with true when all that is shown is true again; with false when that cannot be reached from here, or
    /// not be found out. Then it is asked once more, and after that all of the interface is made anew.
    /// </param>
    void CatchUp(Action<bool> done);
}
