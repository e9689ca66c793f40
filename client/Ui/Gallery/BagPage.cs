/*
 * Builds the bag window of the gallery from two fixed tables, without a server. Make first
 * registers names and parses the resource list, then wires the filter, the empty-slot switch and
 * the selection handler to the bag, and only then fills it and selects the first card. The chosen
 * card is a local variable which that handler sets and the Store and Sell buttons read, so the
 * details panel and both dialogs speak of the same card. Thing turns a row of the equipment table
 * into a new object at each call.
 */
using Autofac;
using Containers;
using Engine.Settings;
using Engine.Widgets;
using QMResources;
using Storage;
using static Engine.Widgets.Ui;
using static Quillmere.Gallery.GalleryScene;
using Slot = Equipment.Slot;

namespace Quillmere.Gallery;

/// <summary>A bag full of things, with what can be said about one of them. Some are offered on the market, or in the making.</summary>
internal static class BagPage
{
    /// <summary>
    /// The order matters: Make picks rows by index, 0 (ring) for the upgrade and 3 (hammer) for the
    /// market lot, so a row put in before them changes what is shown there. The Id also makes the
    /// name key and the picture path.
    /// </summary>
    private static readonly (string Id, Slot Slot, int Quality, int Level, int Stars, int Wear, string English, string Russian)[] Things =
    [
        ("ring", Slot.Accessory, 5, 15, 0, 0, "Ring of the Ferryman", "Кольцо перевозчика"),
        ("book", Slot.Bag, 3, 0, 0, 0, "Ferryman's ledger", "Книга перевозчика"),
        ("belt", Slot.Torso, 1, 5, 0, 4, "Rope belt", "Верёвочный пояс"), ("hammer", Slot.RightHand, 3, 13, 2, 3, "Knocker", "Стукач"),
        ("bow", Slot.RightHand, 2, 9, 0, 26, "Yew bow", "Тисовый лук"), ("gloves", Slot.Torso, 1, 6, 0, 78, "Old gloves", "Старые перчатки"),
        ("amulet", Slot.Neck, 4, 10, 1, 0, "Heart of the mine", "Сердце рудника"), ("boots", Slot.Legs, 2, 8, 0, 34, "Boots of many roads", "Сапоги ста дорог"),
        ("cloak", Slot.Back, 4, 12, 0, 0, "Cloak of dusk", "Плащ сумерек"), ("shield", Slot.LeftHand, 3, 11, 5, 60, "Dragon shield", "Драконий щит"),
        ("body", Slot.Torso, 4, 13, 0, 9, "Oathkeeper's plate", "Латы верного слову"), ("head", Slot.Head, 3, 12, 1, 45, "Watchman's helm", "Шлем дозорного"),
        ("sword", Slot.RightHand, 5, 14, 3, 18, "Dawnbreaker", "Рассветный клинок"),
    ];

    /// <summary>
    /// Filled goes to the bag through the callback given to Init, which finds its row with First,
    /// so an id missing from this table would throw. Rows without a share carry -1.
    /// </summary>
    private static readonly (string Id, long Amount, float Filled, string English, string Russian)[] Resources =
    [
        ("gold", 12_480, -1, "Gold", "Золото"), ("wood", 640, .64f, "Wood", "Дерево"),
        ("iron", 1000, 1, "Iron", "Железо"), ("leather", 86, .2f, "Leather", "Кожа"),
        ("gems", 4, -1, "Gems", "Самоцветы"), ("feather", 150, -1, "Feathers", "Перья"), ("fire-substance", 12, -1, "Fire substance", "Огненная субстанция"),
        ("archer-kit", 3_250_000, -1, "Archer's kit", "Набор лучника"),
    ];

    public static Widget Make(IComponentContext services, UI.SellDialog sell, UI.StoreDialog store)
    {
        // Each row of both tables becomes one line of key and text, such as stuff.ring.name=Ring
        // of the Ferryman, and the lines are joined by line breaks. A text with a line break of
        // its own would therefore split into two entries.
        I18N.Instance.SetServerStrings(string.Join('\n', [
            .. Things.Select(t => $"stuff.{t.Id}.name={Sample(t.English, t.Russian)}"),
            .. Resources.Select(r => $"stuff.{r.Id}.name={Sample(r.English, r.Russian)}"),
            "stuff.sword.description=" + Sample("Forged on the last night of the siege. It glows when trolls are near.",
                "Выкован в последнюю ночь осады. Светится, когда рядом тролли."),
            "stuff.crystal.name=" + Sample("Crystals", "Кристаллы"),
            "stuff.wood.description=" + Sample("Every roof begins with it.", "С него начинается любая крыша.")]));
        var (catalogue, renderer) = (services.Resolve<IResourceManager>(), services.Resolve<UI.ItemRenderer>());
        // The two dollar signs let single braces stand as JSON, and only doubled ones are filled
        // in.
        var listed = Resources.Select(r => $$"""{"id":"{{r.Id}}","isTradeable":true}""");
        catalogue.ParseResources($$"""{"resources":[{{string.Join(',', listed)}}]}""");
        var bag = services.Resolve<UI.ItemStorageWithBlock>();
        var info = new UI.ItemInfo(renderer).FillHigh();
        var filter = new UI.RegionToggler();
        var empty = new UI.BagEmptyFilter(services.Resolve<StoredSettings>());
        // Null until the first selection; the handler and both button methods below share it.
        UI.SellableItem? chosen = null;
        filter.onSelect += bag.FilterSlots;
        empty.OnSwitch += () => bag.HidesEmptySlots = !empty.IsEnabled;
        bag.OnItemSelected += card =>
        {
            // The old card is unmarked before the new one is marked. In the other order, selecting
            // the same card twice would leave it unmarked.
            chosen?.Selected = false;
            (chosen = card).Selected = true;
            // A resource card knows its amount and its share, and the whole is worked out from
            // them: 640 at a share of .64 gives 1000. A share of zero or less gives 0 instead,
            // which also avoids dividing by zero.
            if (card.Thing is { } thing) info.Init(thing, card.Kind == UI.CardKind.Craft);
            else info.Init(card.Id, card.Content!.Value, card.Progress > 0 ? (long)(card.Content.Value / card.Progress) : 0);
            info.SetProgress(card.Progress);
        };
        // One lot holds a thing and no resources, the other 75 iron and no thing. The id "old lot"
        // is matched again by the callback in Init below.
        StorageBlock[] blocks = [new("lot", "market", [], Thing(3)), new("old lot", "market", [new("iron", 75)], null)];
        bag.Init(Things.Select((_, i) => Thing(i)), Resources.ToDictionary(r => r.Id, r => r.Amount), blocks, [],
            id => Resources.First(r => r.Id == id).Filled, () => 14, id => id == "old lot", 0, true);
        // Has to follow both the subscription and Init: the handler must be listening, and the
        // cards must be there, for the panel to be filled from the start.
        bag.SelectFirstItem();
        bag.SetCardAwaitBlock("gloves", true);
        var upgrading = new UI.UpgradingItem();
        // Made by hand and not by the container, so it is handed to the scope, which disposes of
        // it when the scope itself ends.
        services.Resolve<ILifetimeScope>().Disposer.AddInstanceForDisposal(upgrading);
        upgrading.Init(new(Thing(0), 3_725_000, 9_000_000), renderer);
        return Window(Sample("Belongings", "Имущество"), Column(10,
            Row(14, filter, Space(), empty).FillWide(),
            Columns(14,
                new UI.ItemGrid(bag, renderer, 5, 5),
                Column(12, info, upgrading, Row(8,
                    Button(Sample("Store", "Положить"), Store, ButtonStyle.Agree).Named("gallery.store"),
                    Button(Sample("Sell", "Продать"), Sell).Named("gallery.sell"))).FillHigh())),
            () => { });

        void Store()
        {
            // The pattern needs a card that holds no thing, so nothing happens for equipment or
            // before a selection.
            if (chosen is { Thing: null }) store.StoreResource(new(chosen.Id, chosen.Content!.Value), 500);
        }

        void Sell()
        {
            // Equipment is offered as the object itself, a resource with the whole amount on its
            // card.
            if (chosen?.Thing is { } thing) sell.OfferEquipment(thing);
            else if (chosen != null) sell.OfferResource(new(chosen.Id, chosen.Content!.Value));
        }
    }

    private static Equipment Thing(int i)
    {
        var (id, slot, quality, level, stars, wear, _, _) = Things[i];
        // Level and quality give the other numbers: the sword, level 14 and quality 5, costs 560
        // gold and has strength 14, stamina 5 and leadership 42. Durability is 100 only for a row
        // with wear; the others get 0.
        return new Equipment(id, slot, id, new PictureKey($"equipment/{id}"), level, stars, quality)
        {
            Durability = wear > 0 ? 100 : 0, Price = new("gold", 40 * level),
            Improvements = new() { ["strength"] = level, ["stamina"] = quality, ["leadership"] = 3 * level },
        }.Worn(wear);
    }

    /// <summary>
    /// Passes the wear in as JSON, the form that UpdateFatigue takes, and returns the same object
    /// so that the call can end the expression in Thing.
    /// </summary>
    private static Equipment Worn(this Equipment thing, int wear)
    {
        thing.UpdateFatigue(new System.Text.Json.Nodes.JsonObject { ["thingId"] = thing.Id, ["value"] = wear });
        return thing;
    }
}
