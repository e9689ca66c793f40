using Engine.Boards;
using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>What is written about a troop beneath and over its card.</summary>
internal static class TroopSigns
{
    private const int ChargesWidth = 40, ChargesHeight = 11;
    private static readonly TextStyle Count = new(Face.Strong, 16, 0xFFFFFF, 0x140806), Flying = new(Face.Strong, 34, Tone.Text, 0x1A0805, IsEdged: true);

    /// <summary>The number on a plate, and under it how many shots are left.</summary>
    public static Widget Plate(bool isPlayers, out RichLabel count, out Bar charges) => new Ghost(Column(1,
        BoardSigns.Plate(count = new RichLabel(Count), isPlayers ? Tone.Own : Tone.Enemy).At(Spot.Top),
        charges = new Bar(Tone.Gilt, ChargesHeight).Wide(ChargesWidth).At(Spot.Top).Hidden()));

    public static RichLabel Number(string text, bool isLoss) => Ui.Text(text, Flying, isLoss ? 0xFF7444u : 0xB4F07Au).Centred();

    public static Widget Luck() => new Ghost(RoundButton("clover", 34, colour: 0xB4F07A));
}
