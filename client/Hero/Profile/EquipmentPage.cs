/*
 * Builds the equipment page: the hero's model between two columns of slots, and below them four
 * characteristics and the power bar. Each slot refreshes its own card and name through
 * slot.Changed, while tab.SkillsUpdated refreshes the figures beneath. A click on a card hands
 * dialog.Choose the slot and not the thing, so an empty slot can be clicked too.
 */
using Engine.Painting;
using Engine.Widgets;
using QMSkills;
using static Engine.Widgets.Ui;

namespace UI.Profile;

/// <summary>The hero on its card with what it wears on both sides, and beneath it what all that is worth.</summary>
internal static class EquipmentPage
{
    private const int HeroHeight = 384, Card = 84, TextWidth = 170;

    /// <summary>
    /// The order here is the order on the page, and the first entry is the one that MakeValue sets
    /// without a space before it.
    /// </summary>
    private static readonly (SKILLS Skill, string Icon, uint Colour)[] Stats =
    [
        (SKILLS.STRENGTH, "crossed-swords", 0xFF9A6A), (SKILLS.STAMINA, "hearts", 0xF07060),
        (SKILLS.INTELLECT, "magic-swirl", 0xB8A0F0), (SKILLS.RESISTANCE, "checked-shield", 0x8AB4F0),
    ];

    public static Widget Make(FullProfile dialog, ItemRenderer renderer)
    {
        var tab = dialog.Equipment;
        var routines = Engine.Project.Current.Loop.Routines;
        // The order of tab.Slots decides the place: the first four stand left of the hero, the
        // rest right.
        var slots = tab.Slots.ToArray();
        var values = new Dictionary<SKILLS, TextValueUpdater>();
        EquipmentPower power;

        var page = Column(14,
            Row(22,
                Column(16, slots.Take(4).Select(slot => MakeSlot(slot, isLeft: true))),
                new Create3DToUI(HeroHeight).With(hero => hero.InitUnitId(dialog.ModelId)),
                Column(16, slots.Skip(4).Select(slot => MakeSlot(slot, isLeft: false)))).At(Spot.Top),
            Column(10,
                Row(0, Stats.SelectMany(MakeValue)).FillWide(),
                new EquipmentPower().FillWide().As(out power)).On(Skin.Panel, 18, 10).FillWide()).FillWide();
        tab.SkillsUpdated += Refresh;
        // The figures start out empty and must be filled once here. This relies on the layout
        // having run through MakeValue, an iterator that fills the values dictionary only as it is
        // enumerated.
        Refresh();
        return page;

        IEnumerable<Widget> MakeValue((SKILLS Skill, string Icon, uint Colour) stat)
        {
            if (stat.Skill != Stats[0].Skill) yield return Space();
            yield return Row(8, Icon(stat.Icon, 22, stat.Colour), Text(SkillsManager.GetSkillName(SkillsManager.GetSkillId(stat.Skill))),
                Text("", TextStyle.Count).Named($"profile.{SkillsManager.GetSkillId(stat.Skill)}").As(out var number));
            values[stat.Skill] = new(number, Engine.Project.Current.Loop);
        }

        void Refresh()
        {
            foreach (var (skill, value) in values) value.UpdateValue(ResourceHolderFormat.PriceFormat(tab.GetValue(skill)));
            power.Init(tab.StatsSum, tab.Level);
        }

        Widget MakeSlot(EquipmentSlot slot, bool isLeft)
        {
            var place = Equipment.GetSlotName(slot.Slot);
            // The tip is a function, so it reads slot.Equipment when it is called and follows
            // later changes of what is worn.
            var card = new ItemCard(Card) { SlotIcon = RegionToggler.IconOf(slot.Slot) }.Named($"slot.{slot.Slot}")
                .Tip(() => Tooltip(slot.Equipment is { } thing ? Equipment.GetInfo(thing).TrimExt() : Say("tooltip.equipment.empty").Fill(place)));
            card.Click += () => dialog.Choose(slot);
            RichLabel name;
            var texts = Column(0, Text(place, TextStyle.Small).Wide(TextWidth).As(out var caption), Paragraph("", TextWidth).As(out name));
            if (isLeft) foreach (var text in new[] { caption, name }) text.ToRight();
            slot.Changed += Show;
            Show();
            var badged = Badged(card, out var mark);
            _ = new BadgeView(slot.Badge, mark, routines);
            return isLeft ? Row(12, texts, badged) : Row(12, badged, texts);

            void Show()
            {
                if (slot.Equipment is { } thing) renderer.SetItem(card, thing);
                else renderer.SetEmpty(card);
                // An empty slot gets a dim text, and quality below 2 no colour of its own. From 2
                // on the index is quality - 1, held to the last entry of Tone.Rarity, so quality 3
                // takes index 2 if the table reaches that far.
                name.Text = slot.Equipment == null ? Say("profile.equipment.nothing") : Markup.Escape(slot.Equipment.template.Name.TrimExt());
                // Lighter than the frames of cards, else some could hardly be read.
                name.Colour = slot.Equipment == null ? Tone.TextOff : slot.Equipment.quality < 2 ? null
                    : Tone.Mix(Tone.Rarity[Math.Min(slot.Equipment.quality - 1, Tone.Rarity.Count - 1)], Tone.Text, .25f);
            }
        }
    }
}
