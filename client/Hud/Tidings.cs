using System.Collections;
using Engine.Loop;
using Engine.Widgets;
using Player;
using QMAudio;
using static Engine.Widgets.Ui;

namespace UI;

/// <summary>Tells of things that have come into the bag, but for those that the player has just seen as a reward.</summary>
public sealed class Tidings : UIComponent
{
    private const int MostCards = 6, Card = 54;
    /// <summary>Seconds. What a thing is the reward for may be told a little after it.</summary>
    private const float Patience = .4f;

    private readonly List<Equipment> _things = [];
    /// <summary>Shown as rewards, and still to come into the bag.</summary>
    private readonly List<string> _known = [];
    private Notifier _notifier = null!;
    private ItemRenderer _renderer = null!;
    private Routines _routines = null!;

    private void Initialize(Notifier notifier, ItemRenderer renderer, IBagController bag, Routines routines)
    {
        (_notifier, _renderer, _routines) = (notifier, renderer, routines);
        bag.OnThingsAdded += Receive;
    }

    /// <summary>The player is shown these things as a reward, be they in the bag already or on their way.</summary>
    public void Know(IEnumerable<Equipment> rewards)
    {
        foreach (var reward in rewards)
            if (_things.FindIndex(thing => thing.TemplateId == reward.TemplateId) is >= 0 and var place) _things.RemoveAt(place);
            else _known.Add(reward.TemplateId);
    }

    /// <summary>What comes while the notice waits for its turn appears on the same one.</summary>
    private void Receive(Equipment thing)
    {
        if (_known.Remove(thing.TemplateId) || !IsActive) return; // the spoils of a battle are shown at its end
        _things.Add(thing);
        if (_things.Count == 1) _routines.Run(Tell());
    }

    private IEnumerator Tell()
    {
        yield return new Wait(Patience);
        if (_things.Count > 0) _notifier.Show(Things, Sounds.Notice);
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
