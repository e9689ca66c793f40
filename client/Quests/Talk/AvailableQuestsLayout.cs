/*
 * Shows a speaker's card beside a scrolling list of quest buttons, with a waiting sign that can be
 * laid over the list. AddQuests puts buttons under a caption and files them by quest id;
 * SetOffered and SetTime find them again by that id, so they may only follow an AddQuests that
 * named it. Clear makes the list ready for another filling.
 */
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace UI.Quests;

internal sealed class AvailableQuestsLayout
{
    private const int Width = 330, CardWidth = 112, CardHeight = 160, Highest = 360;

    private readonly PictureTable _pictures;
    /// <summary>
    /// Indexes the quest buttons that stand in _list, so Clear has to empty both together.
    /// </summary>
    private readonly Dictionary<string, GameButton> _buttons = [];
    private readonly Drawn _npcImage = new(null, CardWidth, CardHeight);
    private readonly Stack _list = Column(8);
    private readonly WindowFrame _frame;
    private readonly Widget _spinner;

    public AvailableQuestsLayout(PictureTable pictures, Action close)
    {
        _pictures = pictures;
        // The sign shares its layers with the list and so covers it instead of pushing it aside;
        // MinHeight keeps that place as tall as the card while the list is empty.
        Root = _frame = Window("", Columns(18, _npcImage,
            Layers(
                new ScrollView(_list).With(view => view.MaxHeight = Highest),
                new WaitingSign().At(Spot.Middle).Hidden().As(out _spinner)).Wide(Width).With(place => place.MinHeight = CardHeight)), close).At(Spot.Middle);
    }

    public Widget Root { get; }

    public void SetSpeaker(string portraitId, string name)
    {
        _npcImage.Picture = Skin.StandingCard(_pictures.Person(portraitId), Tone.Neutral);
        // Escaped, so that characters in the name are not read as markup by the title.
        _frame.Title = Markup.Escape(name);
    }

    public void ShowWaiting(bool isWaiting) => _spinner.Visible = isWaiting;

    public void Clear()
    {
        _buttons.Clear();
        _list.Widgets.Clear();
    }

    public void AddCaption(string key) => _list.Widgets.Add(Text(Say(key), TextStyle.Caption));

    public void AddQuests(string caption, IEnumerable<string> ids, Action<string> choose)
    {
        foreach (var (place, id) in ids.Index())
        {
            // The caption comes with the first id, so an empty sequence leaves no lone heading.
            if (place == 0) AddCaption(caption);
            var button = Button(NameOf(id), () => choose(id), size: 17).Single().Named($"offer.{id}").Wide(Width - 20);
            _buttons[id] = button;
            _list.Widgets.Add(button);
        }
    }

    /// <summary>
    /// An id without a button throws here, as the dictionary is read by its indexer.
    /// </summary>
    public void SetOffered(string id, bool isOffered) => _buttons[id].Enabled = isOffered;

    /// <param name="left">In milliseconds.</param>
    public void SetTime(string id, long left) =>
        _buttons[id].Label!.Text = left >= 1000 ? $"{NameOf(id)} ({Say("quests.in")} {TimeUtils.HumanFormatTimeLeft(left)})" : NameOf(id);

    private static string NameOf(string id) => I18N.Instance.GetServerString($"quest.{id}.name") is { Length: > 0 } name ? name : id;
}
