/*
 * Checks how components built from package markup place and change their children. Each test shows
 * a component on a simulated screen, then resizes it or switches controller pages and compares the
 * resulting properties. Sizes drive the anchors and the upright attributes, while a controller's
 * selected page overrides single properties until another page is chosen.
 */
using Xunit;

namespace Engine.Tests;

public class UiPackageTests
{
    [Fact]
    public void Components_follow_anchors_pages_and_nested_components()
    {
        using var screen = new UiScreen("""
            <button name="Button" size="200 80">
              <controller name="state" pages="up down"/>
              <shape fill="0" color="#808080" state.down.color="#ff0000"/>
              <text name="title" fill="10"/>
            </button>
            <component name="Screen" size="1000 500">
              <controller name="kind" pages="plain rich"/>
              <shape name="back" fill="0"/>
              <group name="extras" visible="false" kind.rich.visible="true">
                <button name="ok" src="Button" right="20" bottom="30" text="确定" width="300"/>
              </group>
              <shape name="middle" size="100 100" centre="0 10" kind.rich.x="7"/>
            </component>
            """);
        var shown = screen.Show<UiComponent>("Screen");
        shown.SetSize(1400, 600);

        // Child finds the button by name although the markup nests it in the group "extras".
        var ok = shown.Child<UiButton>("ok")!;
        // Right and bottom anchors count from the new size: x = 1400 − 20 − 300 = 1080 and y = 600
        // − 30 − 80 = 490, the height of 80 coming from the Button item.
        Assert.Equal((1080f, 490f, 300f), (ok.X, ok.Y, ok.Width));
        Assert.Equal((280f, "确定"), (ok.Child("title")!.Width, ok.Text));
        // The centre offset of "0 10" gives x = (1400 − 100) / 2 = 650 and y = (600 − 100) / 2 +
        // 10 = 260.
        Assert.Equal((1400f, 650f, 260f), (shown.Child("back")!.Width, shown.Child("middle")!.X, shown.Child("middle")!.Y));

        Assert.False(shown.Child("extras")!.Visible);
        shown.Controller("kind")!.SelectedPage = "rich";
        Assert.True(shown.Child("extras")!.Visible);
        Assert.Equal(7f, shown.Child("middle")!.X);
        shown.Controller("kind")!.SelectedIndex = 0;
        Assert.False(shown.Child("extras")!.Visible);
    }

    [Fact]
    public void Portrait_attributes_apply_while_a_component_is_taller_than_wide()
    {
        using var screen = new UiScreen("""
            <button name="Card" size="200 100">
              <shape name="face" left="10" width="80" upright.right="10"/>
            </button>
            <component name="Screen" size="1000 500">
              <group left="600" right="20" top="10" bottom="10" upright.left="20" upright.top="" upright.height="300">
                <shape name="mark" left="10" top="10" size="50 50" upright.left="" upright.centre-x="5" upright.scale="2"/>
              </group>
              <list name="cards" item="Card" flow="grid" left="0" top="0" size="420 400" upright.item-size="130 140"/>
            </component>
            """);
        var shown = screen.Show<UiComponent>("Screen");
        var (mark, cards) = (shown.Child("mark")!, shown.Child<UiList>("cards")!);
        (cards.ItemShown, cards.ItemCount) = ((_, _) => { }, 3);
        var wide = "(610, 20) 1, cards at 0 200 0 of 200, face 80";
        Assert.Equal(wide, Look());
        shown.SetSize(500, 1000);
        // An empty upright value removes an anchor: without top, the group sits at y = 1000 − 10 −
        // 300 = 690, and the mark 10 below it. Its x is 20 + (460 − 50) / 2 + 5 = 230. Three cards
        // of 130 fit into 420, and as a card of 130 × 140 is itself upright, its face spans 130 −
        // 10 − 10 = 110.
        Assert.Equal("(230, 700) 2, cards at 0 130 260 of 130, face 110", Look());
        shown.SetSize(500, 1200);
        Assert.Equal("(230, 900) 2, cards at 0 130 260 of 130, face 110", Look());
        shown.SetSize(1000, 500);
        Assert.Equal(wide, Look());

        string Look()
        {
            // The frame lets the list lay out its cards before they are read; sorting them by
            // position makes the text independent of the order of the children.
            screen.Frame();
            var (corner, items) = (mark.Parent!.ToRoot(new(mark.X, mark.Y)), cards.Children.OrderBy(card => card.Y).ThenBy(card => card.X));
            return $"({corner.X}, {corner.Y}) {mark.ScaleX}, cards at {string.Join(' ', items.Select(card => card.X))} of "
                + $"{items.First().Width}, face {((UiComponent)items.First()).Child("face")!.Width}";
        }
    }

    /// <summary>After a touch, a red button must return to red.</summary>
    [Fact]
    public void Pages_without_a_value_leave_properties_to_other_controllers()
    {
        using var screen = new UiScreen("""
            <component name="Mark" size="10 10">
              <controller name="state" pages="up down"/>
              <controller name="kind" pages="plain red"/>
              <shape name="face" size="10 10" x="1" state.down.x="2" kind.red.x="3"/>
            </component>
            """);
        var mark = screen.Show<UiComponent>("Mark");
        var face = mark.Child("face")!;
        mark.Controller("kind")!.SelectedPage = "red";
        mark.Controller("state")!.SelectedPage = "down";
        Assert.Equal(2f, face.X);
        // The page "up" gives no x, so the value must fall back to the 3 of the other controller's
        // page, not to the 1 of the shape itself.
        mark.Controller("state")!.SelectedPage = "up";
        Assert.Equal(3f, face.X);
        mark.Controller("kind")!.SelectedPage = "plain";
        Assert.Equal(1f, face.X);
    }
}
