/*
 * Fills a popup with one tab per tier, listing what a creature gains at each level. ShowTable
 * takes a card, works out how many levels are known, has MakeTier build the tabs and opens the
 * box. A level's gains are the differences between its parameters and those of the level before,
 * both asked of the troop factory, which Initialize must have set by then.
 */
using Engine.Painting;
using Engine.Widgets;
using Skills;
using static Engine.Widgets.Ui;

namespace UI.Talents;

/// <summary>What each level of a creature adds to it, tier by tier. It opens with the tier that the hero has reached.</summary>
public sealed class TalentTable() : PopupDialog("tiers")
{
    private const int LevelsPerTier = 6, LevelWidth = 110, GainsWidth = 330, LineHeight = 30;

    /// <summary>
    /// Attack counts as the mean of its ends in whole numbers, so 5 and 8 give 6. GetGains compares
    /// these values and leaves out what does not grow.
    /// </summary>
    private static readonly (string Icon, uint Colour, Func<UnitParams, int> Value)[] Parameters =
    [
        ("hearts", 0xF07060, u => u.health), ("wingfoot", 0x8AB4F0, u => u.speed), ("archery-target", 0xD0A070, u => u.range),
        ("crossed-swords", 0xFF9A6A, u => (u.pAtkMin + u.pAtkMax) / 2), ("magic-swirl", 0xB8A0F0, u => (u.mAtkMin + u.mAtkMax) / 2),
    ];

    private readonly Pile _body = new();
    private ITroopFactory _troops = null!;

    protected override Widget Body => _body;

    public void ShowTable(TalentDetailed card)
    {
        Box.Header = Markup.Escape(card.talentGroup.Name);
        Box.AcceptText = Say("clan.button.ok");
        Box.CancelText = "";
        var steps = card.talentGroup.GetTalentSequence(TalentTag.Skill);
        // The index of the next talent equals the number of steps before it: with index 3, levels
        // 1 to 3 are known and 4 is greyed. When all is learned, no level can exceed the maximum.
        var known = card.Learned ? int.MaxValue : steps.Index().First(step => step.Item == card.currentTalent).Index;
        // A tier talent leads from one tier to the next, so two of them make three tabs.
        var tiers = Enumerable.Range(0, card.talentGroup.GetTalentCount(TalentTag.Tier) + 1)
            .Select(tier => (Say("talents.tier").Fill(tier + 1), MakeTier(card.talentGroup.Id, tier, known)));
        // The body outlives the call, and the tabs of the last creature must go.
        _body.Widgets.Clear();
        _body.Widgets.Add(new TabView(tiers) { Selected = card.Tier });
        Box.Show();
    }

    /// <summary>What a creature of this level has more of than one of the level before.</summary>
    public static IEnumerable<(string Icon, uint Colour, int Gain)> GetGains(UnitParams before, UnitParams now) =>
        from parameter in Parameters
        let gain = parameter.Value(now) - parameter.Value(before)
        where gain > 0
        select (parameter.Icon, parameter.Colour, gain);

    public void Hide() => Box.Hide();

    protected override void Accept() => Hide();

    private void Initialize(ITroopFactory troops) => _troops = troops;

    /// <summary>
    /// Tier 1 covers levels 7 to 12. Levels for which the factory has no parameters get no row.
    /// </summary>
    private Widget MakeTier(string typeId, int tier, int known) => Column(0, Enumerable.Range(tier * LevelsPerTier + 1, LevelsPerTier)
        .Where(level => _troops.TryGetUnitParamsByType(typeId, out _, level))
        .Select(level => Row(12,
            Text(Say("talents.level").Fill(level), TextStyle.Body, level > known ? Tone.TextOff : null).Wide(LevelWidth),
            Row(14, MakeGains(typeId, level)).Wide(GainsWidth)).High(LineHeight))).Inside(18, 12, 18, 12);

    /// <summary>The first level is the creature itself.</summary>
    private IEnumerable<Widget> MakeGains(string typeId, int level) => level == 1
        ? [Text(Say("talents.level.first"), TextStyle.Dim)]
        : GetGains(_troops.GetUnitParamsByType(typeId, level - 1), _troops.GetUnitParamsByType(typeId, level))
            .Select(gain => Value(gain.Icon, gain.Colour, $"+{gain.Gain}"));
}
