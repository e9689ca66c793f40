using System.Collections;
using Engine.Boards;
using Engine.Loop;
using Engine.Scenes;

namespace Quillmere.Battle;

/// <summary>Swings the camera over to a second view of the field, and back.</summary>
public sealed class BattleCamChanger(Camera camera, Viewpoint second) : Component
{
    private const float animationTime = .4f;

    private readonly Viewpoint _init = camera.Viewpoint;
    private Routine? _swing;

    /// <summary>The second view is shown, or about to be.</summary>
    public bool IsSecond { get; private set; }

    public void ToggleView()
    {
        IsSecond = !IsSecond;
        _swing?.Stop();
        _swing = Run(Lerp(camera.Viewpoint, IsSecond ? second : _init));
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
