/*
 * Lays out three round buttons that only run the callbacks handed in. Whether the information mode
 * is on is not known here: whoever owns the buttons must set IsInforming at each switch.
 */
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>Buttons in the corner, for those who want to know more.</summary>
internal sealed class BattleTools
{
    private const int Size = 50, Edge = 14;

    /// <summary>
    /// As large as the button it is layered with, so that the two coincide.
    /// </summary>
    private readonly Drawn _halo = new Drawn(Skin.Halo, Size, Size).Hidden();

    public BattleTools(Action log, Action information, Action help) => Widget = Row(10,
        RoundButton("help", Size, help, Say("battle.help")).Named("battle.help"),
        Layers(_halo, RoundButton("spyglass", Size, information, Say("battler.info")).Named("battle.info")),
        RoundButton("scroll-unfurled", Size, log, Say("battler.log.title")).Named("battle.log")).At(Spot.BottomRight, right: Edge, bottom: Edge);

    public Widget Widget { get; }
    /// <summary>The information mode is on.</summary>
    public bool IsInforming { set => _halo.Visible = value; }
}
