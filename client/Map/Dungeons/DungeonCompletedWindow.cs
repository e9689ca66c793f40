using Engine.Scenes;
using Engine.Widgets;
using Microsoft.Xna.Framework.Input;
using Player;
using QM.SceneManagement;
using QMAudio;
using QMNet;
using QMStore;
using R3;
using StrategicalMap;
using UI;
using static Engine.Widgets.Ui;

namespace Dungeon;

/// <summary>
/// The end of a dungeon or of a siege, told on a banner once all rewards were seen. Who closes it is brought to where the server
/// has put the hero.
/// </summary>
public sealed class DungeonCompletedWindow : Component
{
    private static readonly string[] GoodNews = ["dungeon-completed", "siege-win", "siege-over"];
    private const string BadNews = "siege-loss";

    private readonly RichLabel _text = Paragraph("", 420, TextStyle.Ink with { Size = 19 }).Centred();
    private Widget _win = null!, _loss = null!, _banner = null!;
    private IHeroStateHolder _heroState = null!;
    private Journey _journey = null!;
    private SceneHost _scenes = null!;
    private KeyDispatcher _keyboard = null!;
    private StateStore _store = null!;
    private IDisposable? _keys;
    private bool _hasNews;

    public void CloseWindow()
    {
        Hide();
        UIManager.Interrupt(); // a new level may be told beneath, and wants to be read after the journey
        _journey.Arrive(_heroState.Location);
    }

    protected override void OnDestroy() => _keys?.Dispose();

    private void Initialize(IReflectionNetManager reflection, IHeroStateHolder heroState, Journey journey, INotifier notifier, Screen screen, SceneHost scenes,
        IStore store)
    {
        (_heroState, _journey, _scenes, _keyboard, _store) = (heroState, journey, scenes, screen.Keyboard, store.GlobalStore);
        _banner = OutcomeLayout.Make(_text, CloseWindow, out _win, out _loss).Hidden();
        var popups = screen.Layer(ScreenLayer.Popups).Widgets;
        While(() => popups.Insert(0, _banner), () => popups.Remove(_banner));
        While(() => scenes.Opened += Refresh, () => scenes.Opened -= Refresh);
        _store.States.Select(state => state.QuestRewards).DistinctUntilChanged().Subscribe(_ => Refresh()).AddTo(Life);
        var texts = I18N.Instance;
        reflection.AddPersistentHandler("Reflection.MissionCompleted", message =>
            Show(true, texts.GetServerOrClientString($"dungeon.{(message.Text("reason") is { Length: > 0 } reason ? reason : "completed")}")));
        reflection.AddPersistentHandler("Reflection.Message", message =>
        {
            var (kind, news) = (message.Text("message"), texts.GetServerOrClientString($"reflection.message.{message.Text("message")}"));
            if (GoodNews.Contains(kind)) Show(true, news);
            else if (kind == BadNews) Show(false, news);
            else if (news != "") notifier.Notify(news);
        });
        reflection.AddPersistentHandler("Reflection.Disconnected", _ => Hide());
    }

    private void Show(bool isWon, string news)
    {
        (_text.Text, _win.Visible, _loss.Visible, _hasNews) = (news, isWon, !isWon, true);
        Refresh();
        Sounds.Play(isWon ? Sounds.Notice : Sounds.Error);
    }

    private void Hide()
    {
        _hasNews = false;
        Refresh();
    }

    private void Refresh(Scene _) => Refresh();

    /// <summary>Whoever is attacked meanwhile has to fight first: closing the banner would take him out of the battle.</summary>
    private void Refresh()
    {
        _banner.Visible = _hasNews && !_scenes.IsLoaded(SceneNames.Battler) && _store.GetState().QuestRewards.Count == 0;
        _keys?.Dispose();
        _keys = _banner.Visible ? _keyboard.Listen(Hear) : null;
    }

    /// <summary>Nothing beneath the banner hears a key.</summary>
    private bool Hear(Keys key)
    {
        if (key == Keys.Enter) CloseWindow();
        return true;
    }
}
