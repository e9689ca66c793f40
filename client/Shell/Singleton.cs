using System.Runtime.CompilerServices;
using Engine.Scenes;

/// <summary>
/// A component of which the project has one, and which outlives all scenes. It is made when first asked for; once it has
/// been destroyed the game is ending, and there is none any more.
/// </summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    private static readonly ConditionalWeakTable<SceneHost, Holder> Holders = [];

    public static T? Instance
    {
        get
        {
            var scenes = Project.Current.Scenes;
            var holder = Holders.GetOrCreateValue(scenes);
            if (holder.IsQuitting) return null;
            return holder.One ??= Find(scenes) ?? scenes.Lasting.Add($"(singleton) {typeof(T).FullName}").Add<T>();
        }
    }

    protected override void OnDestroy() => Holders.GetOrCreateValue(Object.Scene.Host).IsQuitting = true;

    private static T? Find(SceneHost scenes) =>
        scenes.Open.Select(scene => scene.Root).Prepend(scenes.Lasting).SelectMany(root => root.FindDown<T>()).FirstOrDefault();

    private sealed class Holder
    {
        public T? One;
        public bool IsQuitting;
    }
}
