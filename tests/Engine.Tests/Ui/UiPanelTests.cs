/*
 * Checks panels and models that link the interface with the 3D scene, by reading the vertices and
 * index ranges of the draw list. Tests place objects in front of a camera, or a model inside a
 * component, and run a frame, which fills the list anew. The helper Panel creates the plates, told
 * apart by colour where their order matters.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class UiPanelTests
{
    [Fact]
    public void Panels_are_drawn_at_their_objects_nearest_on_top()
    {
        using var screen =
            new UiScreen("""<shape name="Far" size="1 1"/><component name="Plate" size="200 100"><shape fill="0"/></component>""");
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 90f;
        Panel(new Vector3(0f, 0f, 2f), Color.White);
        Panel(new Vector3(0f, 0f, 4f), Color.Black);
        // This panel lies behind the camera and the next one far outside its view, so neither may
        // add vertices; only eight are expected in all.
        Panel(new Vector3(0f, 0f, -4f), Color.White);
        Panel(new Vector3(90f, 0f, 4f), Color.White);
        // The camera is rolled, but panels that face it must still appear as upright rectangles on
        // the screen.
        camera.Owner.EulerAngles = new Vector3(0f, 0f, 20f);
        screen.Frame();

        var (far, near) = (screen.Drawn.Vertices[..4], screen.Drawn.Vertices[4..]);
        Assert.Equal(4, near.Count);
        Assert.All(far, corner => Assert.Equal(Color.Black.ToRgba(), corner.Rgba));
        // With a view of 90°, 540 pixels span 2 units at distance 2, so one unit is 270 pixels.
        // The plate is 540 wide, thus 2 units for its 200 pixels, and starts at 960 − 270 = 690.
        // At distance 4 it is half as large and starts at 825.
        Assert.Equal((690f, 405f), Rounded(near[0].Position));
        Assert.Equal((1230f, 675f), Rounded(near[2].Position));
        Assert.Equal((825f, 472.5f), Rounded(far[0].Position));

        static (float, float) Rounded(Vector2 point) => (MathF.Round(point.X, 1), MathF.Round(point.Y, 1));
    }

    [Fact]
    public void Panels_at_the_same_distance_keep_their_order()
    {
        using var screen = new UiScreen("""<component name="Plate" size="200 100"><shape fill="0"/></component>""");
        new SceneObject("camera").Add<Camera>();
        // A different red for each panel makes a swap between two frames visible in the colours.
        for (var i = 0; i < 40; i++)
            Panel(new Vector3(0f, 0f, 5f), new Color(i / 255f, 0f, 0f));
        screen.Frame();
        var before = Colors();
        screen.Frame();
        Assert.Equal(before, Colors());

        uint[] Colors() => [.. screen.Drawn.Vertices.Select(corner => corner.Rgba)];
    }

    [Fact]
    public void Any_number_of_bars_needs_two_draw_ranges_and_top_panels_cover_them()
    {
        using var screen = new UiScreen("""
            <component name="Plate" size="200 100"><shape fill="0"/><text text="-25" size="200 100"/></component>
            """);
        new SceneObject("camera").Add<Camera>();
        for (var i = 0; i < 50; i++)
            Panel(new Vector3(i / 20f, 0f, 5f), Color.White);
        screen.Frame();
        // Shapes of all panels share one range and their texts the next: one quad of 6 indices per
        // shape, three glyph quads per "-25".
        Assert.Equal([50 * 6, 50 * 3 * 6], screen.Drawn.Ranges.Select(range => range.IndexCount));

        Panel(new Vector3(0f, 0f, 9f), Color.White).IsOnTop = true;
        screen.Frame();
        Assert.Equal([50 * 6, 50 * 3 * 6, 6, 3 * 6], screen.Drawn.Ranges.Select(range => range.IndexCount));
    }

    [Fact]
    public void Interface_models_are_drawn_only_at_their_screen_position()
    {
        using var screen =
            new UiScreen("""<component name="Hero" size="400 400"><model name="place" x="100" y="50" size="200 300"/></component>""");
        Screen.Width = 960;
        Screen.Height = 540;
        var hero = screen.Show<UiComponent>("Hero");
        var place = hero.Child<UiModelView>("place")!;
        place.Model = new SceneObject("knight") { LocalPosition = new Vector3(10f, -20f, 0f) };
        screen.Frame();
        Assert.Same(place.Model.Parent, screen.Drawn.Ranges.Single(range => range.Model is not null).Model);
        // At 960 × 540 the interface is drawn at half size, with y pointing up in the scene: the
        // place at (100, 50) becomes (50, −25), and the model's own offset (10, −20) adds (5,
        // −10).
        Assert.Equal((new Vector3(55f, -35f, 0f), UiModelView.Layer), (place.Model.Position, place.Model.Layer));
        var knight = place.Model;
        // The component owns the model placed in it, so disposing of it destroys the knight too.
        hero.Dispose();
        Assert.False(knight.Exists());
    }

    private static WorldUiPanel Panel(Vector3 position, Color color)
    {
        var panel = new SceneObject("panel").Add<WorldUiPanel>();
        panel.Package = "Test";
        panel.Item = "Plate";
        panel.FacesCamera = true;
        panel.Owner.Position = position;
        // Content must exist as soon as Package and Item are set, as no frame runs before it is
        // used here.
        panel.Content!.Color = color;
        return panel;
    }
}
