using ContentManagers;
using Engine.Scenes;
using QMNet;

namespace UI.Clans;

/// <summary>Writes down what the hero gains and loses from the beginning of the game, for a page of its profile.</summary>
public sealed class HeroLogController : Component
{
    private readonly HeroLogData _heroLogData = HeroAPI.Recall<HeroLogData>();
    private readonly ClanLogView _view = new();

    protected override void OnStart() =>
        UIManager.GetComponent<TabbedDialog>("profile")!.AddPage(new("log", Say("profile.log.header"), () => new ClanLogLayout(_view).Root) { Leave = _view.Leave });

    /// <summary>Clan handlers come last, when the hero's state has changed already. The names of things come with the server's texts.</summary>
    private void Initialize(IEventManager eventManager, IContentAwaiter content)
    {
        While(() => _heroLogData.OnUpdate += Render, () => _heroLogData.OnUpdate -= Render);
        Render();
        foreach (var name in HeroLogData.EventNames)
            eventManager.AddClanHandler(name, message => content.Ready(() => _heroLogData.ParseEntry(message)));
    }

    private void Render() => _view.Render(_heroLogData);
}
