using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Player;
using QMAudio;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Tells of things that have come into the bag.</summary>
public sealed class Tidings : Component
{
    private const int MostCards = 6, Card = 54;

    private readonly List<Equipment> _things = [];
    private Notifier _notifier = null!;
    private ItemRenderer _renderer = null!;

    private void Initialize(Notifier notifier, ItemRenderer renderer, IBagController bag)
    {
        (_notifier, _renderer) = (notifier, renderer);
        While(() => bag.OnThingsAdded += Receive, () => bag.OnThingsAdded -= Receive);
    }

    /// <summary>What comes while the notice waits for its turn appears on the same one.</summary>
    private void Receive(Equipment thing)
    {
        if (!IsActive) return; // the spoils of a battle are shown at its end
        _things.Add(thing);
        if (_things.Count == 1) _notifier.Show(Things, Sounds.Notice);
    }

    private Widget Things()
    {
        var things = _things.ToArray();
        _things.Clear();
        var name = things.Length == 1 ? Markup.Escape(things[0].template.Name) : Say("hud.things").Fill(things.Length);
        return Row(12,
            Row(5, things.Take(MostCards).Select(thing => _renderer.SetItem(new(Card), thing))),
            Column(0, Text(Say("hud.received"), TextStyle.Small), Text(name, TextStyle.Name))).On(Skin.Panel, 16, 9);
    }
}
