using Xunit;

namespace Engine.Tests;

public class UiPackageTests
{
    [Fact]
    public void A_screen_follows_its_size_its_pages_and_its_copies()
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

        var ok = shown.Child<UiButton>("ok")!;
        Assert.Equal((1080f, 490f, 300f), (ok.X, ok.Y, ok.Width));
        Assert.Equal((280f, "确定"), (ok.Child("title")!.Width, ok.Text));
        Assert.Equal((1400f, 650f, 260f), (shown.Child("back")!.Width, shown.Child("middle")!.X, shown.Child("middle")!.Y));

        Assert.False(shown.Child("extras")!.Visible);
        shown.Controller("kind")!.SelectedPage = "rich";
        Assert.True(shown.Child("extras")!.Visible);
        Assert.Equal(7f, shown.Child("middle")!.X);
        shown.Controller("kind")!.SelectedIndex = 0;
        Assert.False(shown.Child("extras")!.Visible);
    }

    /// <summary>A red button that was touched is red again.</summary>
    [Fact]
    public void A_page_that_says_nothing_leaves_a_property_to_the_other_controllers()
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
        mark.Controller("state")!.SelectedPage = "up";
        Assert.Equal(3f, face.X);
        mark.Controller("kind")!.SelectedPage = "plain";
        Assert.Equal(1f, face.X);
    }
}
