using Engine.Painting;
using Engine.Widgets;
using static Engine.Widgets.Ui;

namespace Quillmere.Battle;

/// <summary>The button and its faces in the player's corner, and a bubble beneath each leader.</summary>
internal sealed class EmojiChatLayout
{
    private const int Face = 66, ButtonSize = 50, UnderLeader = 126, Edge = 14, Gap = 10;

    public EmojiChatLayout(bool isPlayerLeft, PictureTable pictures, Action toggle, Action<int> send)
    {
        // On the right it stands over other buttons.
        var under = isPlayerLeft ? Edge : Edge + ButtonSize + Gap;
        (Player, Opponent) = (new(isPlayerLeft, "bubble.player"), new(!isPlayerLeft, "bubble.opponent"));
        Root = Layers(
            Beside(isPlayerLeft, Player.Widget, top: UnderLeader),
            Beside(!isPlayerLeft, Opponent.Widget, top: UnderLeader),
            Beside(isPlayerLeft, Layers(Table(3, 6, 6, BattleFace.All.Select((face, i) =>
                Choice(face, pictures["faces/" + face.Trigger], () => send(i)).Named($"face.{i}"))))
                .On(Skin.Panel, 12, 12).Hidden().As(out var choices), bottom: under + ButtonSize + Gap),
            Beside(isPlayerLeft, RoundButton("talk", ButtonSize, toggle).Named("battle.chat").As(out var button), bottom: under)).Fill();
        (Choices, Button) = (choices, button);
        // It would lie over the faces.
        button.Tip(() => choices.Visible ? null : Tooltip(Say("battler.chat")));
    }

    public Pile Root { get; }
    public Widget Choices { get; }
    public GameButton Button { get; }
    public SpeechBubble Player { get; }
    public SpeechBubble Opponent { get; }

    /// <summary>In a place of its own, for its size does not count a margin.</summary>
    private static Pile Beside(bool isLeft, Widget part, int top = 0, int bottom = 0)
    {
        var place = Layers(part);
        if (top > 0) return isLeft ? place.At(Spot.TopLeft, left: Edge, top: top) : place.At(Spot.TopRight, top: top, right: Edge);
        return isLeft ? place.At(Spot.BottomLeft, left: Edge, bottom: bottom) : place.At(Spot.BottomRight, right: Edge, bottom: bottom);
    }

    private static GameButton Choice(BattleFace face, Figure figure, Action send)
    {
        var button = new GameButton(touch => touch == Touch.Rest ? Skin.Slot : Skin.Card(0, touch == Touch.Over))
        {
            Content = Layers(Picture(figure, Face - 16).At(Spot.Middle), face.Mood == "" ? null : Icon(face.Mood, 28, face.Colour).At(Spot.TopRight)).Fill(),
        }.Sized(Face, Face);
        button.Click += send;
        return button;
    }
}
