/*
 * Checks how touches, the wheel and keys reach buttons, windows, lists and text fields. Tests
 * simulate input through the screen helper, which runs a frame for each touch event, and record
 * what the callbacks report. Extra frames after a drag or a scroll let the movement come to rest
 * before positions are compared. Touch points count from the top left, as in the markup, and the
 * helper turns them into input coordinates that count from the bottom.
 */
using Xunit;

namespace Engine.Tests;

public class UiTouchTests
{
    private const string Items = """
        <button name="Row" size="300 100"><text name="title" fill="0"/></button>
        <component name="Screen" size="1920 1080">
          <button name="big" size="400 400"><button name="small" x="100" y="100" size="100 100"/></button>
          <list name="rows" x="1000" size="300 400" item="Row" gap="0 10"/>
        </component>
        """;

    [Fact]
    public void Clicks_reach_the_innermost_listener_if_released_on_it()
    {
        using var screen = new UiScreen(Items);
        var shown = screen.Show<UiComponent>("Screen");
        var clicks = "";
        shown.Child("big")!.Clicked = _ => clicks += "big ";
        // The small button has no listener yet, so the click passes up to the big one; after the
        // next assignment the small one takes it alone.
        screen.Click(150, 150);
        shown.Child("big/small")!.Clicked = _ => clicks += "small ";
        screen.Click(150, 150);
        screen.Click(50, 50);
        // Pressed on the small button but released elsewhere, this is a click for neither.
        screen.Drag(new(150, 150), new(900, 900));
        screen.Click(900, 900);
        Assert.Equal("big small big ", clicks);

        // HitTestScreen counts y from the bottom of the screen, hence the subtraction.
        Assert.Equal("small", screen.Root.HitTestScreen(new(150, 1080 - 150))?.Name);
        Assert.Null(screen.Root.HitTestScreen(new(900, 1080 - 900)));
    }

    [Fact]
    public void Modal_windows_block_touches_until_closed()
    {
        using var screen = new UiScreen(Items);
        var clicks = 0;
        screen.Show<UiComponent>("Screen").Child("big")!.Clicked = _ => clicks++;
        var window = new UiWindow { Content = UiPackage.Create("Test", "Row") as UiComponent, IsModal = true };
        window.Centre();
        window.Show();
        // The point lies outside the window, which is centred at ((1920 − 300) / 2, (1080 − 100) /
        // 2) = (810, 490), yet the modal window must keep the click from the button below.
        screen.Click(50, 50);
        Assert.Equal((0, 810f, 490f), (clicks, window.X, window.Y));
        window.Hide();
        screen.Click(50, 50);
        Assert.Equal(1, clicks);
        Assert.False(window.IsShowing);

        window.Show();
        // Disposing of a window that still shows must lift the block just as Hide does.
        window.Dispose();
        screen.Click(50, 50);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void Virtual_lists_create_only_visible_items_and_drags_are_no_clicks()
    {
        using var screen = new UiScreen(Items);
        var list = screen.Show<UiComponent>("Screen").Child<UiList>("rows")!;
        var clicked = -1;
        list.ItemShown = (index, item) => item.Text = $"row {index}";
        list.ItemClicked = index => clicked = index;
        list.ItemCount = 1000;
        screen.Frame();
        // Rows start every 110 pixels, 100 of height and 10 of gap, so a view of 400 touches the
        // rows at 0, 110, 220 and 330.
        Assert.Equal(4, list.Children.Count);

        screen.Drag(new(1100, 350), new(1100, 300), new(1100, 90));
        // The drag covers 260 pixels, more than two rows; the frames let the list settle before
        // Ended is set, so that only the later scroll is counted.
        for (var i = 0; i < 100; i++)
            screen.Frame();
        Assert.Equal(-1, clicked);
        Assert.True(list.FirstInView > 1);

        var ended = 0;
        list.Scroller!.Ended = () => ended++;
        list.ScrollTo(500);
        for (var i = 0; i < 200; i++)
            screen.Frame();
        Assert.Equal((500, 1), (list.FirstInView, ended));
        // Row 500 is at the top and row 501 covers 110 to 210, which includes y = 150.
        screen.Click(1100, 150);
        Assert.Equal((501, "row 501"), (clicked, list.Children.OfType<UiButton>().Single(b => b.Selected).Text));
        Assert.InRange(list.Children.Count, 4, 5);

        list.ScrollTo(999, animated: false);
        // A taller view shortens the scroll range, so a list standing at its end must move back to
        // the new limit.
        list.Height += 200f;
        screen.Frame();
        Assert.Equal(list.Scroller.ContentLength - list.Height, list.Scroller.Position);
    }

    [Theory]
    [InlineData(UiListLayoutKind.Column, 20), InlineData(UiListLayoutKind.Grid, 40)]
    public void Snapping_lists_stop_at_items_and_at_their_end(UiListLayoutKind layout, int count)
    {
        using var screen = new UiScreen(Items);
        var list = screen.Show<UiComponent>("Screen").Child<UiList>("rows")!;
        (list.Flow, list.Width) = (layout, 600f);
        list.Snaps = true;
        list.ItemShown = (_, _) => { };
        list.ItemCount = count;
        screen.Frame();
        // Both layouts have 20 rows, the grid with two items in each, so the content is 20 × 110 −
        // 10 = 2190 long and the last position 2190 − 400 = 1790. That end is allowed although it
        // is no multiple of 110. Turning back by one leads to 1680, which snaps to row 15 at 1650.
        // Each turn starts where the one before came to rest.
        Assert.Equal([110f, 1790f, 1650f], new[] { -1f, -30f, 1f }.Select(TurnWheel));
        list.Scroller!.Position = 1540f;
        // Dragging by 300 from 1540 would lead to 1840, past the end, so the list must rest at
        // 1790 and not at the row start of 1760.
        screen.Drag(new(1100, 350), new(1100, 300), new(1100, 50));
        Assert.Equal(1790f, RestPosition());

        float TurnWheel(float turns)
        {
            Input.MovePointer(new(1100, Screen.Height - 200));
            Input.TurnWheel(turns);
            return RestPosition();
        }

        float RestPosition()
        {
            for (var i = 0; i < 100; i++)
                screen.Frame();
            return list.Scroller!.Position;
        }
    }

    [Fact]
    public void Lists_refilled_during_a_touch_still_report_the_touched_item()
    {
        using var screen = new UiScreen(Items);
        var list = screen.Show<UiComponent>("Screen").Child<UiList>("rows")!;
        var clicked = -1;
        list.ItemShown = (_, _) => { };
        list.ItemClicked = index => clicked = index;
        list.ItemCount = 3;
        // Refresh fills the list again while the finger is down, and the release must still count
        // as a click on item 0.
        list.TouchBegan = _ => list.Refresh();
        screen.Frame();
        screen.Click(1100, 50);
        Assert.Equal(0, clicked);
    }

    [Fact]
    public void Manually_filled_lists_reuse_pooled_items()
    {
        using var screen = new UiScreen(Items);
        var list = screen.Show<UiComponent>("Screen").Child<UiList>("rows")!;
        var first = list.AddItem()!;
        list.AddItem()!.Height = 150;
        list.AddItem();
        screen.Frame();
        // Positions add up the actual heights: the third item starts at 110 + 150 + 10 = 270.
        Assert.Equal([0f, 110f, 270f], list.Children.Select(c => c.Y));
        list.RemoveItems();
        Assert.Equal(0, list.ItemCount);
        // Three items are taken so that the test does not depend on the order in which the pool
        // hands them out.
        Assert.Contains(first, Enumerable.Range(0, 3).Select(_ => list.AddItem()));
    }

    [Fact]
    public void Text_fields_receive_input_after_being_touched()
    {
        using var screen = new UiScreen("""<input name="name" size="300 50" max-length="4"/>""");
        var field = screen.Show<UiTextInput>("name");
        var submitted = "";
        field.Submitted = text => submitted = text;
        // The field has not been touched yet, so this letter must be lost.
        Input.Type("x");
        screen.Frame();
        screen.Click(20, 20);
        Input.Type("勇ab");
        screen.Frame();
        Press(Key.Left);
        Press(Key.Backspace);
        // Left and Backspace have removed the "a" and left the caret before "b". The first new
        // character takes two UTF-16 units but counts as one towards the limit of 4, so "y" still
        // fits and "z" is dropped.
        Input.Type("𠀀yz");
        screen.Frame();
        Press(Key.Enter);
        Assert.Equal(("勇𠀀yb", "勇𠀀yb"), (field.Text, submitted));

        void Press(Key key)
        {
            Input.Press(key);
            Input.Release(key);
            screen.Frame();
        }
    }
}
