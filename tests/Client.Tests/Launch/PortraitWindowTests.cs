/*
 * Resizes the window while screens, battles and the world map are open and checks that the layout
 * follows. Resize sets the size and runs frames; CheckInPortrait goes through the portrait sizes
 * and then returns to the usual one. Shown collects the texts and buttons to check, and PlaceOf
 * and LettersOf turn them into rectangles in the coordinates of the UI root, which Overlap
 * compares. The screen size is static, so it is restored after each test.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>The sample game in a window that the player changes to portrait and back while a screen is open.</summary>
public sealed class PortraitWindowTests : IDisposable
{
    /// <summary>
    /// The ratios of width to height are 0.6, 0.5625 and 0.9, from narrow to nearly square.
    /// </summary>
    private static readonly (int Width, int Height)[] PortraitSizes = [(600, 1000), (720, 1280), (900, 1000)];

    /// <summary>
    /// Field initializers run from top to bottom, so the size is read before the game is created.
    /// </summary>
    private readonly (int Width, int Height) usual = (Screen.Width, Screen.Height);
    private readonly TestBattle game = new(battle: null);

    public void Dispose()
    {
        game.Dispose();
        (Screen.Width, Screen.Height) = usual;
    }

    [Fact]
    public void Portrait_windows_show_all_buttons_and_texts_and_landscape_is_restored()
    {
        // The case of the first letter selects the Lua function: "Home" runs (Screens.Show)
        // 'Home', and "arena" runs (Challenges.Open) 'arena'.
        foreach (var name in (string[])["Home", "Corps", "Weapons", "Heroes", "LineUp", "Recruit", "arena", "tower", "boss", "gate"])
        {
            game.Run($"({(char.IsLower(name[0]) ? "Challenges.Open" : "Screens.Show")}) '{name}'");
            game.Seconds(1f);
            // ToArray is needed because Shown is evaluated lazily; without it the places would be
            // read only after the resizing and the comparison would mean nothing.
            var before = Shown().Select(PlaceOf).ToArray();
            CheckInPortrait(name);
            Assert.Equal(before, Shown().Select(PlaceOf));
        }
    }

    [Fact]
    public void Battles_and_line_up_work_in_portrait_windows()
    {
        game.Run("Screens.Show 'LineUp'");
        Resize(PortraitSizes[0]);
        TestPlayerInput.Drag("LineUp/places/1", TestPlayerInput.MiddleOf("LineUp/places/11"));
        Assert.Equal("Border Militia", TestPlayerInput.Find("LineUp/places/11")!.Text);

        // The battle is loaded in the usual size, so that the change to portrait happens while its
        // screen is open.
        Resize(usual);
        game.Load($"{{ enemy = {{ {TestBattle.Army(101, 201)}, strength = 0.1 }} }}");
        CheckInPortrait("Deployment");
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        CheckInPortrait("Fight");
        TestPlayerInput.Touch("Fight/skip");
        game.Await(() => TestPlayerInput.CanTouch("Result/home"));
        CheckInPortrait("Result");
    }

    [Fact]
    public void Names_and_odds_of_neighbouring_troops_do_not_overlap()
    {
        game.Load("{ own = { [2] = 404, [6] = 401, [10] = 403 }, enemy = { [2] = 101, [6] = 103, [10] = 306 } }");
        Resize(PortraitSizes[1]);
        var archers = game.Troops(Camp.Self).Single(troop => troop.Cid == 401);
        // The touch begins but does not end, so the finger still rests on the archers when the
        // texts are collected.
        Input.Touch(1, TestPlayerInput.MiddleOf($"Deployment/troops/troop{archers.Tid}"), TouchPhase.Began);
        Game.Current.Frame(0.02);
        Game.Current.Frame(0.02);
        UiText[] texts = [.. TestPlayerInput.Find("Deployment/troops")!.Children.SelectMany(ShownIn).OfType<UiText>()];
        // Six names, one for each troop, and three more texts while the finger is held.
        Assert.Equal(6 + 3, texts.Length);
        Assert.DoesNotContain(texts, text => texts.Any(other => other != text && Overlap(LettersOf(other), LettersOf(text))));

        // A word that is not broken has nearly the same height without wrapping.
        var longest = texts.Single(text => text.Text == "Stonethrowers");
        var height = longest.TextHeight;
        longest.Wraps = false;
        // A word broken into two lines would shrink to about half its height without wrapping, a
        // ratio near 0.5.
        Assert.InRange(longest.TextHeight / height, 0.9f, 1.1f);
    }

    [Fact]
    public void City_camera_moves_to_the_building_of_a_new_hint_once_and_never_during_a_drag()
    {
        Resize(PortraitSizes[1]);
        var middle = new Vector2(Screen.Width, Screen.Height) / 2f;
        // The finger goes down before the new hint appears, so the camera has to wait until the
        // touch ends.
        Input.Touch(1, middle, TouchPhase.Began);
        // Replaces the advice with a constant one, so the hint stays the same and gives no second
        // reason to move the camera.
        game.Run("""
            require("Advice").Next = function() return "earn" end
            Screens.Show "Home"
            """);
        Assert.False(IsSeen());
        Input.Touch(1, middle, TouchPhase.Ended);
        Assert.True(IsSeen());
        // Drags the building out of view; the camera must not bring it back for a hint it has
        // already followed.
        TestPlayerInput.Drag(middle, middle with { X = 0f });
        Assert.False(IsSeen());

        bool IsSeen()
        {
            game.Seconds(2f);
            var (low, high) = PlaceOf(TestPlayerInput.Find("Home/boss")!);
            return low.X > 0f && high.X < Game.Current.Ui.Width;
        }
    }

    [Fact]
    public void World_map_opens_with_army_and_monsters_in_view()
    {
        Resize(PortraitSizes[1]);
        game.Run("City.Visit(require('City.Buildings').world)");
        game.Await(() => TestPlayerInput.CanTouch("World/toHome"));
        game.Steps(100);
        Assert.True(IsInView(SceneObject.Find("Army")!));
        // One lair in view is enough.
        Assert.Contains(WorldMapTests.Lairs(), IsInView);

        static bool IsInView(SceneObject place)
        {
            var (at, height) = (Camera.Main!.ToScreen(place.Position)!.Value, Screen.Height);
            // Leaves out a fifth of the height at one end and a tenth at the other: of 1280
            // pixels, 256 to 1152 count.
            return at.X > 0f && at.X < Screen.Width && at.Y > 0.2f * height && at.Y < 0.9f * height;
        }
    }

    private static void Resize((int Width, int Height) size)
    {
        (Screen.Width, Screen.Height) = size;
        // Two frames pass before the caller reads any places, so that they belong to the new size.
        Game.Current.Frame(0.02);
        Game.Current.Frame(0.02);
    }

    private void CheckInPortrait(string screen)
    {
        foreach (var size in PortraitSizes)
        {
            Resize(size);
            var (width, height) = (Game.Current.Ui.Width, Game.Current.Ui.Height);
            var parts = Shown().ToArray();
            Assert.True(width < 1920f);
            Assert.All(parts, part =>
            {
                var (low, high) = PlaceOf(part);
                // The strict comparison of low.X and high.X also rejects parts without any width.
                Assert.True(
                    low.X >= 0f && low.Y >= 0f && low.X < high.X && high.X <= width && high.Y <= height, Describe("is cut off", part));
                // Texts need not react to touches, but each button must be reachable and not
                // covered.
                Assert.True(part is UiText || TestPlayerInput.CanTouch(part), Describe("cannot be touched", part));
                var others = parts.OfType<UiText>().Where(other => other != part);
                Assert.False(
                    part is UiText text && others.Any(other => Overlap(LettersOf(other), LettersOf(text))),
                    Describe("overlaps another text", part));
            });

            string Describe(string problem, UiObject part) => $"{screen} at {size}: \"{part.Name}\" {part.Text} {problem}";
        }
        Resize(usual);
    }

    /// <summary>
    /// The texts and buttons of the open screen, without lists, which scroll, and without elements that follow the scene.
    /// </summary>
    private static IEnumerable<UiObject> Shown() => ShownIn(Game.Current.Ui.Children[0]);

    private static IEnumerable<UiObject> ShownIn(UiObject part)
    {
        // Returning here leaves out everything below the part as well, not just the part itself.
        if (!part.Visible || part.Alpha == 0f || part is UiList || part.Address.EndsWith("/Sign") || part.Name is "troops" or "Pointer")
            return [];
        var below = part.Children.SelectMany(ShownIn);
        // Empty texts and buttons without a handler are not counted, but their children are. A
        // counted part comes before its children.
        return part is UiText { Text: not "" } or UiButton { Clicked: not null } ? below.Prepend(part) : below;
    }

    private static (Vector2 Low, Vector2 High) PlaceOf(UiObject part) =>
        (part.ToRoot(Vector2.Zero), part.ToRoot(new Vector2(part.Width, part.Height)));

    /// <summary>
    /// The letters may fill less than the text's box. The free space is multiplied by the alignment
    /// and halved: with 60 units free, the values 0, 1 and 2 start the letters at 0, 30 and 60.
    /// </summary>
    private static (Vector2 Low, Vector2 High) LettersOf(UiText text)
    {
        var size = new Vector2(text.TextWidth, text.TextHeight);
        var start = (new Vector2(text.Width, text.Height) - size) * new Vector2((int)text.AlignX, (int)text.AlignY) / 2f;
        return (text.ToRoot(start), text.ToRoot(start + size));
    }

    /// <summary>
    /// Edges that only touch do not overlap: 0 to 10 and 10 to 20 are apart.
    /// </summary>
    private static bool Overlap((Vector2 Low, Vector2 High) one, (Vector2 Low, Vector2 High) other) =>
        one.Low.X < other.High.X && other.Low.X < one.High.X && one.Low.Y < other.High.Y && other.Low.Y < one.High.Y;
}
