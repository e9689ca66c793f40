using Engine.Scenes;
using Quillmere;

namespace UI.HeroCreator;

public sealed class HeroArea : Area
{
    public override void AddTo(SceneObject root) => root.Add("class").Add(new ClassAdder { Id = "class_adder" });
}
