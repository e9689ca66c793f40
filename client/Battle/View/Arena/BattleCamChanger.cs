using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;

namespace Quillmere.Battle;

/// <summary>Swings the camera over to a second view of the field, and back.</summary>
public sealed class BattleCamChanger(Camera camera) : Component
{
    private const float animationTime = .4f;

    private readonly Viewpoint _init = camera.Viewpoint;
    private Routine? _swing;

    /// <summary>The second view is shown, or about to be.</summary>
    public bool IsSecond { get; private set; }

    /// <summary>From above, where no card hides the cells behind it.</summary>
    private Viewpoint Target => new(_init.Target with { Z = 4.25f }, 22.4f, 0, 74);

    public void ToggleView()
    {
        IsSecond = !IsSecond;
        _swing?.Stop();
        _swing = Run(Lerp(camera.Viewpoint, IsSecond ? Target : _init));
    }

    private IEnumerator Lerp(Viewpoint from, Viewpoint to)
    {
        var loop = Object.Scene.Host.Loop;
        for (var began = loop.Now; loop.Now - began <= animationTime;)
        {
            camera.Viewpoint = Viewpoint.Lerp(from, to, (float)(loop.Now - began) / animationTime);
            yield return null;
        }
        camera.Viewpoint = to;
    }
}
