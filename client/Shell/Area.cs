using Autofac;
using Engine.Scenes;

namespace Quillmere;

/// <summary>
/// What an area of the game brings into it. Every class deriving from this is found by itself, so that whoever builds in one
/// area touches no file of another. Its services (<see cref="Module.Load"/>) live with the main interface, as the hero does.
/// </summary>
public abstract class Area : Module
{
    /// <summary>Names the scenes that can be loaded.</summary>
    public virtual void AddScenes(SceneHost scenes) { }

    /// <summary>Puts the windows, and whatever else accompanies the hero, into the main interface.</summary>
    public virtual void AddTo(SceneObject root) { }

    /// <summary>The same for what is seen beside the dialogs. A battle hides it, and it is there again afterwards.</summary>
    public virtual void AddToHud(SceneObject hud) { }
}
