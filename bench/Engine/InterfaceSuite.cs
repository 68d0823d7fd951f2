/*
 * Measures how long the interface takes to fill a draw list, without a window. Run first shows a
 * list of rows and measures time and allocated bytes, then replaces it by life bars in the world.
 * The local Draw serves both and uses the same draw list again.
 */
using Engine;

namespace Bench;

/// <summary>Cost of drawing the interface: a full screen, and the life bars of two armies.</summary>
internal static class InterfaceSuite
{
    private const int Bars = 720;

    private const string Items = """
        <package id="bench" name="Bench">
          <button name="Row" size="600 60">
            <controller name="state" pages="up over down"/>
            <shape fill="0" radius="8" color="#303850" state.over.color="#405080"/>
            <text name="title" fill="10" font-size="26" outline="2"/>
          </button>
          <component name="Screen" size="1920 1080"><list name="rows" size="1900 1080" item="Row" flow="grid" gap="6 6"/></component>
          <component name="Life" size="100 12"><bar name="bar" size="100 12"><shape fill="0"/><shape name="bar" fill="2"/></bar></component>
        </package>
        """;

    public static void Run()
    {
        using var game = new Game();
        game.Ui.Fonts.Register(new Font(new FontFace(File.ReadAllBytes("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"))), "Body");
        UiPackage.Add(Items, "bench", _ => null);
        var list = new UiDrawList();

        var screen = (UiComponent)game.Ui.Add(UiPackage.Create("Bench", "Screen")!);
        var rows = screen.Child<UiList>("rows")!;
        rows.ItemShown = static (index, item) => item.Text = $"row {index} 军团";
        // Set after ItemShown, so that the callback is there when rows appear. Three rows of 600
        // with gaps of 6 fit into the width of 1900, so about 51 of the 1,000 are in view.
        rows.ItemCount = 1000;
        // The first drawing, with its one-time work, stays out of the measurement.
        Draw();
        Measure.Milliseconds("ui_screen_ms", Draw);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Draw();
        Measure.Print("ui_screen_bytes", GC.GetAllocatedBytesForCurrentThread() - before, "bytes");
        // Otherwise the full screen would be drawn along with the life bars.
        screen.Dispose();

        new SceneObject("camera").Add<Camera>().Owner.Position = new(0f, 30f, -60f);
        for (var i = 0; i < Bars; i++)
        {
            var panel = new SceneObject("life").Add<WorldUiPanel>();
            panel.Package = "Bench";
            panel.Item = "Life";
            panel.FacesCamera = true;
            // Gives 18 lines of 40 bars: x runs from -20 to 19, z from 0 to 17.
            panel.Owner.Position = new(i % 40 - 20, 1f, i / 40);
        }
        game.Frame(0.02);
        Measure.Milliseconds("ui_life_bars_ms", Draw);

        void Draw()
        {
            list.Clear();
            game.Ui.Draw(list);
        }
    }
}
