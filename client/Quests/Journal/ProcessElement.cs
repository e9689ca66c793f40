using Engine.Painting;
using Engine.Widgets;
using Tasks;

namespace UI.Quests;

/// <summary>How far an objective is that can be counted; the others say all in their texts.</summary>
public sealed class ProcessElement : Bar
{
    public ProcessElement() : base(Tone.Experience) => this.FillWide();

    public void Init(QuestTask? process)
    {
        Visible = process is KillTemplateProcess;
        if (process is not KillTemplateProcess { Value: var value, Requiers: var required }) return;
        (Share, Text) = ((float)value / required, $"{value}/{required}");
    }
}
