/*
 * Checks when the FieldCamera frames the armies by itself, when it leaves the view to the player,
 * and when it takes it back. Most tests use StandingArmies, a fight without behaviour trees, so
 * that soldiers move only when a test moves them. They change the view by wheel, drag or aiming,
 * shift or kill soldiers, and compare the eye's position after set times. The waits of 2.8 s and a
 * little more enclose the delay before an automatic return. One test needs no battle: it compares
 * the search for free screen space with brute force.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class FieldCameraTests : IDisposable
{
    /// <summary>
    /// The window size is static and outlives a test, so Dispose puts it back for those that
    /// follow.
    /// </summary>
    private readonly (int Width, int Height) usual = (Screen.Width, Screen.Height);

    public void Dispose() => (Screen.Width, Screen.Height) = usual;

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(720, 1280)]
    public void Camera_fits_both_armies_into_the_area_without_controls(int width, int height)
    {
        using var battle = new TestBattle([201, 103, 402, 304, 301, 401], [101, 302, 404, 504, 202, 102]);
        (Screen.Width, Screen.Height) = (width, height);
        battle.Fight().Run("Screens.Show 'Fight'");
        battle.StepUntil(() => FieldCamera.IsCloseUp);
        battle.Seconds(2f);
        var rect = FieldCamera.ClearArea;
        Assert.DoesNotContain(ControlsOfFight(), control => rect.Overlaps(ScreenRect.Of(control)));
        // During the close-up only soldiers within 3 units of their opponent have to be visible.
        // Six seconds later, the check covers every living soldier.
        AssertInView(0.95f, soldier => soldier.CurTargetUnit is { } enemy && Vector3.Distance(soldier.Position, enemy.Position) < 3f);
        battle.Seconds(6f);
        var positions = AssertInView(0.98f, soldier => true);
        // The extent of the soldiers on screen is taken as a fraction of the clear area. The
        // longer direction must fill 80 to 110 percent: less would be too far away, and the excess
        // leaves room for the few points allowed outside.
        var filled = (positions.Aggregate(Vector2.Max) - positions.Aggregate(Vector2.Min)) / rect.Size;
        Assert.InRange(MathF.Max(filled.X, filled.Y), 0.8f, 1.1f);

        Vector2[] AssertInView(float fraction, Func<CUnit, bool> isChosen)
        {
            var positions = Living(battle).Where(isChosen)
                .SelectMany(soldier => new[] { soldier.Position, soldier.Position + Vector3.UnitY * soldier.m_height })
                .Select(ToScreen).ToArray();
            Assert.InRange(positions.Count(position => IsIn(rect, position)),
                fraction * positions.Length, positions.Length);
            return positions;
        }
    }

    [Fact]
    public void Camera_ignores_single_stragglers_and_clicks_and_stops_while_aiming()
    {
        using var battle = StandingArmies();
        var (position, army) = (Eye.Position, battle.Troops(Camp.Enemy).SelectMany(troop => troop.UnitsMap.Values).ToArray());

        // One soldier far away from his army must not pull the view towards him.
        army.First(soldier => soldier.m_leader == 0).Owner.Position = new Vector3(55f, 0f, 25f);
        battle.Seconds(2f);
        AssertAt(position);

        // Selecting the weapon starts aiming, which holds the camera although the whole enemy army
        // moves by 12 units.
        TestPlayerInput.Touch("Fight/commander/weapon1");
        foreach (var soldier in army)
            soldier.Owner.Position += new Vector3(12f, 0f, 0f);
        battle.Seconds(2f);
        AssertAt(position);

        TestPlayerInput.Press(Key.Escape);
        // A drag of under 3 pixels counts as a click. It must not pass for a movement by the
        // player, or the camera would not follow the army now.
        TestPlayerInput.Drag(new Vector2(600f, 300f), new Vector2(602f, 302f));
        battle.Seconds(3f);
        Assert.True(Eye.Position.X > position.X + 2f);
    }

    /// <param name="scattered">Fraction of the soldiers in the player's view that leave it to both sides.</param>
    /// <param name="shift">How far all soldiers then move to the right, as a fraction of the image's width.</param>
    /// <param name="returns">Whether the camera then returns to the automatic view.</param>
    [Theory]
    [InlineData(0.4f, 0f, false)]
    [InlineData(0.6f, 0f, true)]
    [InlineData(0f, 0.2f, false)]
    [InlineData(0f, 0.3f, true)]
    public void Camera_returns_when_the_players_view_has_lost_its_soldiers(float scattered, float shift, bool returns)
    {
        using var battle = StandingArmies();
        TurnWheel(battle, 2f);
        var view = Eye.Position;
        var seen = Living(battle).Where(soldier => IsIn(ScreenRect.Whole, ToScreen(soldier.Position))).ToArray();
        // As long as the soldiers stay in view, neither 8 s nor one frame of 5 s may end the
        // player's view.
        battle.Seconds(8f);
        Game.Current.Frame(5.0); // longer than the seconds after which the camera would return
        AssertAt(view);

        // Soldiers leave alternately to the right and left, so the middle of the group hardly
        // moves. Of 10 seen, 0.6 sends away 6, three to each side, which is more than half; 0.4 is
        // not.
        for (var i = 0; i < (int)(seen.Length * scattered); i++)
            seen[i].Owner.Position += new Vector3(i % 2 == 0 ? 90f : -90f, 0f, 0f);
        var middle = seen.Aggregate(Vector3.Zero, (sum, soldier) => sum + soldier.Position / seen.Length);
        // Width of the image in world units at the soldiers' distance: the screen's pixels divided
        // by the pixels that one unit covers there.
        var width = Screen.Width / (ToScreen(middle + Vector3.UnitX).X - ToScreen(middle).X);
        foreach (var soldier in seen)
            soldier.Owner.Position += new Vector3(width * shift, 0f, 0f);
        battle.Seconds(2.8f);
        AssertAt(view);
        battle.Seconds(3f);
        Assert.Equal(returns, !FieldCamera.IsMovedByPlayer && Vector3.Distance(view, Eye.Position) > 1f);
    }

    /// <param name="pixels">Length of a drag along the longer side of the window.</param>
    [Theory]
    [InlineData(1280, 720, 200f, false)]
    [InlineData(1280, 720, 600f, true)]
    [InlineData(720, 1280, 200f, false)]
    [InlineData(720, 1280, 600f, true)]
    public void Camera_returns_after_a_drag_that_leaves_most_soldiers_out(int width, int height, float pixels, bool returns)
    {
        (Screen.Width, Screen.Height) = (width, height);
        using var battle = StandingArmies();
        // The drag is centred on the window, so both its ends lie inside. In a tall window it runs
        // vertically.
        var half = (width > height ? Vector2.UnitX : -Vector2.UnitY) * pixels / 2f;
        TestPlayerInput.Drag(Middle - half, Middle + half);
        battle.Seconds(2.8f);
        Assert.True(FieldCamera.IsMovedByPlayer);
        battle.Seconds(1f);
        Assert.Equal(returns, !FieldCamera.IsMovedByPlayer);
    }

    [Fact]
    public void Camera_returns_after_a_drag_that_leaves_out_a_small_army()
    {
        using var battle = StandingArmies();
        // One enemy troop remains, so the drag can leave out that whole army while many own
        // soldiers stay visible. That alone must bring the camera back.
        battle.Troops(Camp.Enemy).Skip(1).ToList().ForEach(troop => troop.SetDead());
        battle.Seconds(3f);
        TestPlayerInput.Drag(Middle, Middle + new Vector2(300f, 0f));
        battle.Seconds(3.8f);
        Assert.False(FieldCamera.IsMovedByPlayer);
    }

    [Fact]
    public void Camera_held_by_aiming_returns_unless_a_soldier_is_under_the_pointer()
    {
        using var battle = StandingArmies();
        SelectWeapon();
        Input.MovePointer(new Vector2(Middle.X, 100f));
        AssertStays(8f);
        MoveArmies(battle, 40f);
        AssertStays(2.8f);
        // The armies are out of view and nobody is under the pointer, so the camera comes back
        // although the weapon is still selected.
        AssertReturns();
        MoveArmies(battle, -40f);
        AssertStays(2.8f);
        AssertReturns();

        SelectWeapon();
        PointAtClock();
        // With the pointer on the clock, a control and not the field, even a shift of 10 units is
        // enough for the return.
        MoveArmies(battle, -10f);
        AssertStays(2.8f);
        AssertReturns();

        var target = battle.Soldiers(Camp.Enemy).MinBy(soldier => Vector2.Distance(ToScreen(soldier.Position), Middle))!;
        // The pointer takes the camera's own pixel coordinates, without the vertical flip that the
        // ToScreen helper adds.
        Input.MovePointer(Camera.Main!.ToScreen(target.Position)!.Value);
        battle.Seconds(1f);
        MoveArmies(battle, 40f, except: target);
        AssertStays(10f);
        // His death ends the hold, but the delay starts only now, so the view has to stay for
        // another 2.8 s.
        target.SetUnitDead(true, 0f);
        AssertStays(2.8f);
        AssertReturns();

        // A skill that is still selected in the next wave does not hold the camera.
        SelectWeapon();
        PointAtClock();
        FieldCamera.JumpToArmies();
        MoveArmies(battle, -40f);
        AssertReturns();

        static void PointAtClock() => Input.MovePointer(TestPlayerInput.MiddleOf("Fight/strength/clock"));

        // Escape first ends an aim that still holds the camera, so that the touch selects the
        // weapon afresh.
        void SelectWeapon()
        {
            if (FieldCamera.IsHeld)
                TestPlayerInput.Press(Key.Escape);
            TestPlayerInput.Touch("Fight/commander/weapon1");
        }

        void AssertStays(float seconds)
        {
            var view = Eye.Position;
            battle.Seconds(seconds);
            AssertAt(view);
        }

        // Together with the 2.8 s that usually precede it, this places the return between 2.8 and
        // 4.8 s after the armies have moved.
        void AssertReturns()
        {
            var view = Eye.Position;
            battle.Seconds(2f);
            Assert.True(Vector3.Distance(view, Eye.Position) > 5f);
        }
    }

    [Fact]
    public void Camera_does_not_return_while_the_player_is_busy()
    {
        using var battle = StandingArmies();
        TurnWheel(battle, 2f);
        var view = Eye.Position;
        foreach (var soldier in Living(battle))
            soldier.Owner.Position += new Vector3(30f, 0f, 0f);
        // The soldiers are out of view, but 2 s are less than the delay, so the camera has not yet
        // returned.
        battle.Seconds(2f);

        Input.Touch(1, Middle, TouchPhase.Began);
        AssertStays();
        Input.Touch(1, Middle, TouchPhase.Ended);
        TestPlayerInput.Press(Key.Escape);
        AssertStays();
        TestPlayerInput.Press(Key.Escape);
        // The delay begins again after the second Escape: 2 s later the view is unchanged, and
        // after 3 more the camera has returned.
        battle.Seconds(2f);
        AssertAt(view);
        battle.Seconds(3f);
        Assert.False(FieldCamera.IsMovedByPlayer);

        void AssertStays()
        {
            // Frames are played directly, 5 s in all, so that time passes here even while the
            // game's own time stands still.
            for (var i = 0; i < 50; i++)
                Game.Current.Frame(0.1);
            AssertAt(view);
        }
    }

    [Fact]
    public void Winners_are_framed_from_the_automatic_view_once_nothing_is_touched()
    {
        using var battle = StandingArmies();
        Win();
        battle.Seconds(2f);
        // This close-up, reached without any input, is the reference for the second fight, where
        // the player has zoomed and keeps a finger down.
        var closeUp = Eye.Position;

        battle.Restart();
        Begin(battle);
        TurnWheel(battle, 5f);
        Input.Touch(1, Middle, TouchPhase.Began);
        var view = Eye.Position;
        Win();
        battle.Seconds(1f);
        AssertAt(view);
        Input.Touch(1, Middle, TouchPhase.Ended);
        battle.Seconds(2f);
        AssertAt(closeUp);

        // Only one troop is left, so that there is one group to show.
        void Win() => battle.Troops(Camp.Enemy).Concat(battle.Troops(Camp.Self).Skip(1)).ToList().ForEach(troop => troop.SetDead());
    }

    [Fact]
    public void Largest_clear_screen_area_overlaps_no_control()
    {
        (Screen.Width, Screen.Height) = (7, 6);
        var random = new Random(1);
        for (var round = 0; round < 300; round++)
        {
            // Up to four covered parts, 1 to 3 units long on each side, may overlap and reach
            // beyond the screen of 7 by 6. The fixed seed makes a failure repeatable.
            var covered = Enumerable.Range(0, random.Next(5))
                .Select(_ => Part(random.Next(7), random.Next(6), random.Next(1, 4), random.Next(1, 4))).ToArray();
            // Tries all rectangles with whole coordinates. All covered parts have such edges too,
            // so no larger free area can lie in between.
            var largest = (from x in Enumerable.Range(0, 7) from y in Enumerable.Range(0, 6)
                           from width in Enumerable.Range(1, 7 - x) from height in Enumerable.Range(1, 6 - y)
                           where !covered.Any(Part(x, y, width, height).Overlaps)
                           select width * height).DefaultIfEmpty().Max();
            var found = ScreenRect.FindLargestFree(covered);
            Assert.DoesNotContain(covered, found.Overlaps);
            Assert.Equal(largest, found.Size.X * found.Size.Y);
        }

        static ScreenRect Part(int x, int y, int width, int height) => new(new Vector2(x, y), new Vector2(x + width, y + height));
    }

    private static Vector2 Middle => new(Screen.Width / 2f, Screen.Height / 2f);

    private static SceneObject Eye => Camera.Main!.Owner;

    private static FieldCamera FieldCamera => Eye.Get<FieldCamera>()!;

    /// <summary>A fight in which nobody moves, and the player has a weapon that is ready.</summary>
    private static TestBattle StandingArmies()
    {
        var battle = new TestBattle("""
            { own = { [1] = 201, [2] = 402, [3] = 401, [4] = 103, weapons = { 1 } },
              enemy = { [1] = 101, [2] = 402, [3] = 401, [4] = 103, skills = 0 }, seconds = 0 }
            """);
        Begin(battle);
        return battle;
    }

    /// <summary>
    /// Has to be called again after a restart, since it starts the new fight and switches off its
    /// behaviour trees. It then waits until a skill of the commander is ready, and 3 s more for the
    /// camera to settle.
    /// </summary>
    private static void Begin(TestBattle battle)
    {
        battle.Fight().Run("Screens.Show 'Fight'");
        battle.Logic.HeroBehaviorMgr.DisableAllBehaviorTree();
        var commander = battle.Logic.GetHeroScript(CampIds.Self)!;
        battle.StepUntil(() => commander.MainSkillTree.Any(commander.IsReady));
        battle.Seconds(3f);
    }

    /// <summary>
    /// Leaves the camera in a view chosen by the player; the second that follows lets the zoom come
    /// to rest before a position is read.
    /// </summary>
    private static void TurnWheel(TestBattle battle, float notches)
    {
        Input.MovePointer(Middle);
        Input.TurnWheel(notches);
        battle.Seconds(1f);
    }

    private static void MoveArmies(TestBattle battle, float distance, CUnit? except = null)
    {
        foreach (var soldier in Living(battle).Where(soldier => soldier != except))
            soldier.Owner.Position += new Vector3(distance, 0f, 0f);
    }

    private static IEnumerable<UiObject> ControlsOfFight() =>
        new[] { "pause", "speed", "skip", "strength/own", "strength/enemy", "strength/clock" }
            .Select(name => TestPlayerInput.Find("Fight/" + name)!);

    private static CUnit[] Living(TestBattle battle) =>
        [.. battle.Soldiers(Camp.Self).Concat(battle.Soldiers(Camp.Enemy)).Where(soldier => !soldier.UnitIsDead())];

    /// <summary>
    /// Clamping returns the same point only if it lies inside, so points on the edge count as
    /// inside.
    /// </summary>
    private static bool IsIn(ScreenRect rect, Vector2 position) => Vector2.Clamp(position, rect.Low, rect.High) == position;

    private static Vector2 ToScreen(Vector3 point)
    {
        // Fails if the camera has no screen position for the point. The vertical axis is then
        // flipped to match ScreenRect: in a window 720 high, 100 becomes 620.
        var pixel = Camera.Main!.ToScreen(point)!.Value;
        return pixel with { Y = Screen.Height - pixel.Y };
    }

    /// <summary>
    /// The tolerance of 0.3 units lets tiny movements of the camera pass.
    /// </summary>
    private static void AssertAt(Vector3 position) => Assert.InRange(Vector3.Distance(position, Eye.Position), 0f, 0.3f);
}
