using System.Text.Json.Nodes;
using Engine.Painting;
using Engine.Scenes;
using Engine.Widgets;
using Player;
using QMAudio;
using QMNet;
using QMResources;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Tells of things that have come into the bag, and of all that lay in a chest.</summary>
public sealed class Tidings : Component
{
    private const int MostCards = 6, Card = 54;

    private readonly List<(string Name, Func<ItemCard, ItemCard> Draw)> _finds = [];
    private Notifier _notifier = null!;
    private ItemRenderer _renderer = null!;

    private void Initialize(Notifier notifier, ItemRenderer renderer, IBagController bag, IMiscController misc)
    {
        (_notifier, _renderer) = (notifier, renderer);
        While(() => bag.OnThingsAdded += Receive, () => bag.OnThingsAdded -= Receive);
        While(() => misc.OnChestOpened += OpenChest, () => misc.OnChestOpened -= OpenChest);
    }

    private void Receive(Equipment thing) => Receive(thing.template.Name, card => _renderer.SetItem(card, thing));

    /// <summary>The things in it are told of as they come into the bag.</summary>
    private void OpenChest(JsonNode chest)
    {
        var amounts = chest.Items("resources").Select(r => new ResourceValueTuple(r.Text("id"), r.Long("count")));
        foreach (var resource in amounts.Append(new("crystal", chest.Long("crystals"))).Where(amount => amount.value > 0))
            Receive(Equipment.GetTagName(resource.resId), card => _renderer.SetResource(card, resource));
    }

    /// <summary>What comes while the notice waits for its turn appears on the same one.</summary>
    private void Receive(string name, Func<ItemCard, ItemCard> draw)
    {
        if (!IsActive) return; // the spoils of a battle are shown at its end
        _finds.Add((name, draw));
        if (_finds.Count == 1) _notifier.Show(Things, Sounds.Notice);
    }

    private Widget Things()
    {
        var finds = _finds.ToArray();
        _finds.Clear();
        var name = finds.Length == 1 ? Markup.Escape(finds[0].Name) : Say("hud.things").Fill(finds.Length);
        return Row(12,
            Row(5, finds.Take(MostCards).Select(find => find.Draw(new(Card)))),
            Column(0, Text(Say("hud.received"), TextStyle.Small), Text(name, TextStyle.Name))).On(Skin.Panel, 16, 9);
    }
}
