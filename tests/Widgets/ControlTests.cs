/*
 * Plays a person at mouse and keyboard against the Engine.Widgets controls and checks clicks,
 * text, focus, scrolling and which widgets get made. Each test builds its controls, hands them to
 * Show and then acts mostly through TestScreen's pointer and key calls. Show lets a frame pass
 * after adding a widget, so its place is known before a test asks for coordinates. Where controls
 * lie over one another, the layer given to Show decides which of them the keys reach.
 */
using Engine.Widgets;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Myra.Graphics2D.UI;
using static Engine.Widgets.Ui;

namespace Tests.Widgets;

using Slider = global::Engine.Widgets.Slider;

public sealed class ControlTests
{
    private static void Show(TestScreen screen, Widget widget, ScreenLayer layer = ScreenLayer.Hud)
    {
        screen.Screen.Layer(layer).Widgets.Add(widget);
        screen.Frames();
    }

    [Fact]
    public void Only_a_press_and_a_release_on_the_same_button_click() => TestScreen.Run(screen =>
    {
        int clicks = 0, right = 0;
        var button = Button("Sell", () => clicks++).Named("sell");
        button.RightClick += () => right++;
        Show(screen, button.At(Spot.Middle));
        var (on, off) = (TestScreen.Centre(button), new Point(5, 5));
        // A press that leaves the button and a press that only ends on it are both no click.
        screen.Drag(on, off);
        screen.Drag(off, on);
        Assert.Equal(0, clicks);
        screen.Click("sell", PointerButton.Right);
        Assert.Equal((0, 1), (clicks, right));
        screen.Click("sell");
        Assert.Equal(1, clicks);

        // Taken away by the server while the player holds it, then shown again.
        var around = (Panel)button.Parent;
        // around is hidden between press and release, so the press must not survive until the
        // button is shown again.
        screen.Hold(on, () => around.Visible = false);
        around.Visible = true;
        screen.Frames(2);
        Assert.Equal(1, clicks);
        button.Enabled = false;
        screen.Click(on);
        Assert.Equal(1, clicks);
    });

    /// <summary>However long the game is busy with what the first half has done.</summary>
    [Fact]
    public void Both_halves_of_a_double_click_are_one_where_it_matters() => TestScreen.Run(screen =>
    {
        var clicks = 0;
        var button = Button("End the turn", () => clicks++).Single();
        Show(screen, button.At(Spot.Middle));
        var place = TestScreen.Centre(button);
        screen.Click(place);
        // The 900 milliseconds stand for a busy game between the halves; Single must still take
        // the second as part of the first.
        screen.Delay(900);
        screen.ClickAgain(place);
        Assert.Equal(1, clicks);
        screen.Frames(20);
        screen.ClickAgain(place);
        Assert.Equal(2, clicks);
    });

    [Fact]
    public void A_button_waits_for_its_order_and_survives_its_failure() => TestScreen.Run(screen =>
    {
        // Each click that gets through adds a task the test can end itself; buy stays busy until
        // its task ends, so the second click adds none.
        var orders = new List<TaskCompletionSource>();
        var failing = Button("Fail", (Action)(() => throw new InvalidOperationException("The order failed."))).Named("fail");
        Show(screen, Row(5, Button("Buy", () => { orders.Add(new()); return orders[^1].Task; }).Named("buy"), failing));
        screen.Click("buy");
        screen.Click("buy");
        Assert.Single(orders);
        orders[0].SetException(new TimeoutException());
        screen.Until(() => !screen.Get<GameButton>("buy").Busy.IsBusy, "the order has ended");
        // A handler that throws at once must not stop the screen, or the next click on buy would
        // not arrive.
        screen.Click("fail");
        screen.Click("buy");
        Assert.Equal(2, orders.Count);
    });

    [Fact]
    public void Text_is_written_in_any_alphabet_and_no_longer_than_allowed() => TestScreen.Run(screen =>
    {
        var entered = "";
        var input = new TextInput { MostLetters = 8, Text = "Олдрик" }.Wide(200).Named("name");
        Show(screen, input.At(Spot.Middle));
        screen.Click("name");
        screen.Press(Keys.End);
        // Six letters stand there and eight are allowed, so Ж is dropped; Back then leaves seven.
        screen.Type("ωйЖ");
        Assert.Equal("Олдрикωй", input.Text);
        screen.Press(Keys.Back);
        screen.Screen.Input.Device.Clipboard = "😀"; // two parts, and room for one
        screen.Press(Keys.LeftControl, Keys.V);
        Assert.Equal("Олдрикω", input.Text);
        // One letter still fits: a is pasted, and the rest, line break included, is cut.
        screen.Screen.Input.Device.Clipboard = "abc\ndef";
        screen.Press(Keys.LeftControl, Keys.V);
        Assert.Equal("Олдрикωa", input.Text);
        screen.Press(Keys.LeftControl, Keys.A);
        screen.Press(Keys.LeftControl, Keys.C);
        Assert.Equal(input.Text, screen.Screen.Input.Device.Clipboard);

        // Enter means the window's own answer until the box has one.
        var heard = new List<Keys>();
        using (screen.Screen.Keyboard.Listen(key => { heard.Add(key); return true; }))
        {
            screen.Press(Keys.Enter);
            input.Entered += text => entered = text;
            screen.Press(Keys.Enter);
            screen.Press(Keys.Q);
            screen.Press(Keys.Escape);
            input.Visible = false; // its window has been closed
            screen.Press(Keys.Left);
            input.Visible = true;
        }
        // The listener hears the first Enter, Escape, and Left once the box is hidden; the second
        // Enter goes to Entered and Q stays with the focused box.
        Assert.Equal([Keys.Enter, Keys.Escape, Keys.Left], heard);
        Assert.Equal(input.Text, entered);
        screen.Click(new Point(5, 5));
        screen.Type("x");
        Assert.Equal("Олдрикωa", input.Text);
    });

    [Fact]
    public void Tab_leads_through_what_can_be_reached_and_Enter_clicks_it() => TestScreen.Run(screen =>
    {
        var clicked = "";
        Show(screen, Button("Behind", () => clicked += "behind").At(Spot.TopLeft));
        var choices = Column(5,
            new TextInput().Named("text"), Button("Off").Off(), Button("Yes", () => clicked += "yes "), Button("No", () => clicked += "no "));
        Show(screen, Layers(Shade(), Window("Ask", choices).At(Spot.Middle)).Fill(), ScreenLayer.Dialogs);
        screen.Press(Keys.Tab);
        Assert.True(screen.Get<TextInput>("text").HasFocus);
        // Tab passes over the button that is off: first Yes, then No is clicked.
        foreach (var _ in Enumerable.Range(0, 2))
        {
            screen.Press(Keys.Tab);
            screen.Press(Keys.Enter);
        }
        // Shift and Tab go back from No to Yes, and two Tabs then pass No and come round to the
        // text, not to Behind on the layer below.
        screen.Press(Keys.LeftShift, Keys.Tab);
        screen.Press(Keys.Space);
        screen.Press(Keys.Tab);
        screen.Press(Keys.Tab);
        Assert.True(screen.Get<TextInput>("text").HasFocus);
        Assert.Equal("yes no yes ", clicked);
    });

    [Fact]
    public void A_window_that_opens_takes_the_keys_from_what_it_covers() => TestScreen.Run(screen =>
    {
        var (clicked, heard) = (0, new List<Keys>());
        var (button, text) = (Button("Behind", () => clicked++), new TextInput());
        Show(screen, Column(10, button, text).At(Spot.Middle));
        screen.Press(Keys.Tab);
        var notice = Text("Rain").On(Skin.Panel).At(Spot.Middle); // covers a part of the button
        Show(screen, notice, ScreenLayer.Notices);
        // The notice lies over the button but takes no keys, so Enter still clicks it.
        screen.Press(Keys.Enter);
        Assert.Equal(1, clicked);
        using var keys = screen.Screen.Keyboard.Listen(key => { heard.Add(key); return true; });
        var window = Layers(Shade(), Window("Ask", Text("Well?")).At(Spot.Middle)).Fill();
        Show(screen, window, ScreenLayer.Dialogs);
        screen.Press(Keys.Enter);
        Assert.Equal((1, Keys.Enter), (clicked, Assert.Single(heard)));
        // Even focus asked for by code gives a covered box no letters.
        text.Focus();
        screen.Type("x");
        Assert.Equal("", text.Text);
    });

    [Fact]
    public void A_key_is_no_half_of_a_double_click() => TestScreen.Run(screen =>
    {
        var clicked = 0;
        var button = Button("Buy", () => clicked++).Single().At(Spot.Middle).Named("buy");
        Show(screen, button);
        screen.Point("buy");
        button.SetKeyboardFocus();
        screen.Press(Keys.Enter);
        // The click follows the key at once and still counts, making 2; the next click is its
        // second half and does not.
        screen.ClickAgain(TestScreen.Centre(button));
        Assert.Equal(2, clicked);
        screen.ClickAgain(TestScreen.Centre(button));
        // BeginAnew forgets the last click, so of two keys in a row the first counts and the
        // second does not, making 3.
        Pressable.BeginAnew();
        button.OnKey(Keys.Enter);
        button.OnKey(Keys.Enter);
        Assert.Equal(3, clicked);
        for (var i = 0; i < 10; i++) // an impatient player
        {
            screen.Frames(12);
            screen.Press(Keys.Enter);
        }
        // Three clicks were there before, so at least four of the ten presses, twelve frames
        // apart, must count.
        Assert.True(clicked >= 7, $"{clicked}");
    });

    [Fact]
    public void Keys_lead_through_the_list_in_front() => TestScreen.Run(screen =>
    {
        ScrollView List(string name, Spot place) => new ScrollView(new Tiles<int>(2, 70, 70, 20, i => new ItemCard().Named($"{name}.{i}")) { Items = [.. Enumerable.Range(0, 60)] })
            .Sized(176, 250).At(place); // between two cards lies its middle
        var (behind, list) = (List("behind", Spot.TopLeft), List("card", Spot.Middle));
        Show(screen, behind);
        Show(screen, Layers(Shade(), Window("Bag", list).At(Spot.Middle)).Fill(), ScreenLayer.Dialogs);
        for (var i = 0; i < 60; i++)
        {
            // Only a few rows of two cards fit into 250 units, so the list has to scroll for Tab
            // to reach a later card.
            screen.Press(Keys.Tab);
            Assert.True(screen.Get<ItemCard>($"card.{i}").IsKeyboardFocused, $"card {i}");
        }
        screen.Click(new Point(5, 700)); // nothing has the focus
        // Without focus the scrolling keys go to the list on the upper layer, and the one behind
        // stays at 0.
        screen.Press(Keys.Home);
        Assert.Equal(0, list.Offset);
        screen.Press(Keys.PageDown);
        Assert.InRange(list.Offset, 150, 250);
        screen.Press(Keys.PageUp);
        screen.Press(Keys.End);
        Assert.Equal((true, 0), (list.IsAtEnd, behind.Offset));
    });

    [Fact]
    public void A_drop_down_opens_below_itself_at_any_scale_and_closes_again() => TestScreen.Run(screen =>
    {
        screen.Resize(1920, 1080);
        var chosen = -1;
        var list = new DropDown(new("One"), new("Two"), new("Three")).Wide(200).Named("list");
        list.Changed += index => chosen = index;
        Show(screen, list.At(Spot.Middle));
        screen.Click("list");
        // Counted in units and turned into screen coordinates by ToGlobal: 32 passes the first row
        // and 16 reaches the middle of the next.
        var below = list.ToGlobal(new Point(100, 34 + 2 + 6 + 32 + 16)); // the second row
        screen.Click("list");
        Assert.Null(screen.Screen.Desktop.ContextMenu);
        screen.Click("list");
        screen.Click(below);
        Assert.Equal((1, 1), (chosen, list.Selected));
        Assert.Null(screen.Screen.Desktop.ContextMenu);
        list.Options = [];
        Assert.Equal((-1, null), (list.Selected, list.Content));
    });

    [Fact]
    public void Knobs_follow_the_pointer_and_stop_at_each_other() => TestScreen.Run(screen =>
    {
        var range = new Slider(0, 10, range: true) { Step = 1 }.Wide(126);
        Show(screen, range.At(Spot.Middle));
        // Of 126 units 13 at each end are beyond the knobs' centres, which leaves 100 for ten
        // steps of 10.
        Point At(int value) => range.ToGlobal(new Point(13 + value * 10, 13));
        screen.Drag(At(10), At(6));
        // The lower knob is drawn to 9 but stops at 6, where the upper one stands.
        screen.Drag(At(0), At(9));
        Assert.Equal((6, 6), (range.Low, range.Value));
        // Both knobs lie at 6; a pull to the right moves the upper one, which ends at 10 although
        // the pointer goes far beyond.
        screen.Drag(At(6), new(2000, 300));
        Assert.Equal((6, 10), (range.Low, range.Value));
    });

    [Fact]
    public void A_long_list_makes_only_the_rows_in_sight() => TestScreen.Run(screen =>
    {
        var made = 0;
        var rows = new Tiles<int>(1, 0, 20, 0, i => { made++; return Text($"row {i}"); }) { Items = [.. Enumerable.Range(0, 5000)] };
        var view = new ScrollView(rows).Sized(200, 200);
        Show(screen, view.At(Spot.Middle));
        // 200 units show ten rows of 20, so row 9 is the last in sight at first.
        Assert.True(screen.Shows("row 9") && !screen.Shows("row 40"));
        screen.Point(TestScreen.Centre(view));
        screen.Wheel(-10);
        Assert.True(screen.Shows("row 40"));
        view.ToEnd();
        screen.Frames();
        Assert.True(view.IsAtEnd && screen.Shows("row 4999"));
        Assert.InRange(made, 10, 80);

        // One goes and one comes: the others keep their widgets.
        (view.Offset, made) = (0, 0);
        rows.Update([5000, .. Enumerable.Range(0, 5000)]);
        // Cleared only now, so that the first update's new row is not counted; the second puts
        // 5001 in front and drops 3, which keeps the other rows in sight.
        made = 0;
        rows.Update([5001, .. rows.Items.Where(i => i != 3)]);
        screen.Frames();
        Assert.Equal(1, made);
        Assert.True(screen.Shows("row 5001") && screen.Shows("row 4") && !screen.Shows("row 3"));
    });

    [Fact]
    public void A_long_column_shows_each_part_in_its_place_wherever_it_is_scrolled() => TestScreen.Run(screen =>
    {
        var column = new LongColumn(6);
        // Lengths vary so that heights do: part 0 says its name once, part 5 says it 36 times, and
        // part 6, where 42 % 40 is 2, three times.
        Widget Part(int i) => Paragraph(string.Concat(Enumerable.Repeat($"part {i} ", 1 + i * 7 % 40)), 260);
        for (var i = 0; i < 60; i++) column.Add(Part(i));
        var view = new ScrollView(column).Sized(300, 240);
        Show(screen, view.At(Spot.Middle));
        Check(0);
        view.ToEnd();
        screen.Frames();
        Check(59);
        // Of sixty parts only a few around the view may be widgets of the column.
        Assert.InRange(column.Widgets.Count, 1, 20);

        // What comes while somebody reads stands at once where it belongs, and so does all beneath it.
        view.Offset /= 2;
        var (read, question) = (column.Widgets.MinBy(Top)!, Part(100));
        // Inserting and revealing happen with no frame between, so the column has to place the new
        // part at once.
        column.InsertBelow(read, question);
        view.Reveal(question);
        Check(100);
        column.Remove(question);
        // Part 0 goes as well, which is why the last check at the top looks for part 1.
        column.Remove(column.Parts[0]);
        screen.Frames();
        Assert.False(screen.Shows("part 100"));
        screen.Resize(1920, 1080); // letters of another size, also in what is out of sight
        view.Offset = 0;
        Check(1);

        // Lets a frame pass, looks for the part, then measures the gap between neighbours on the
        // desktop, which should be 6. The space after the number keeps part 1 from matching part
        // 10.
        void Check(int seen)
        {
            screen.Frames();
            Assert.True(screen.Shows($"part {seen} "), $"part {seen}");
            Widget[] parts = [.. column.Parts.Where(part => part.Desktop != null)];
            // Of one and a half pixels for a unit half are lost.
            foreach (var (above, below) in parts.Zip(parts.Skip(1))) Assert.InRange(Top(below) - Top(above) - above.Bounds.Height, 5, 7);
        }

        int Top(Widget part) => column.ToLocal(part.ToGlobal(Point.Zero)).Y;
    });

    [Fact]
    public void A_notice_lets_clicks_through_to_what_it_covers() => TestScreen.Run(screen =>
    {
        var clicks = 0;
        // A click that reaches the notice sets -10, so the count could not end at 1.
        var notice = new Ghost(Button("Notice", () => clicks = -10).On(Skin.Panel, 60, 30));
        Show(screen, Layers(Button("Beneath", () => clicks++).Named("beneath"), notice).At(Spot.Middle));
        screen.Click("beneath");
        Assert.Equal(1, clicks);
    });
}
