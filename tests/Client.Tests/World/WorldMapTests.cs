/*
 * Plays the sample game's world map through touches, keys and scripts, and checks both the screen
 * and the server's answers. The constructor goes from the city to the map and waits for it, so
 * each test starts with a map that can be touched. Lairs finds the monsters by object name, Tap
 * touches a place in the world, and IsGranted asks the server directly and leaves its answer in
 * the script global Answer.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

/// <summary>The sample game's world map, with its server.</summary>
public sealed class WorldMapTests : IDisposable
{
    private const int Begin = 170, Look = 180, March = 181;

    private readonly TestBattle game = new(battle: null);

    public WorldMapTests()
    {
        Assert.Null(SceneObject.Find("Terrain"));
        game.Run("City.Visit(require('City.Buildings').world)");
        AwaitMap();
    }

    /// <summary>
    /// Worked out anew at each read, so a test that compares views has to keep the earlier value,
    /// as start does.
    /// </summary>
    private static Vector3 Centre => Camera.Main!.CenterOnGround();

    private static Vector3 Army => SceneObject.Find("Army")!.Position;

    private int Coins => Convert.ToInt32(game.Evaluate("Player.Role().Coin"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void Player_can_march_to_a_monster_defeat_it_and_is_paid_once()
    {
        var (start, coins) = (Centre, Coins);
        // Dragging 40 pixels to the left moves the view to the right, hence the larger X below.
        TestPlayerInput.Drag(new Vector2(700f, 300f), new Vector2(660f, 290f));
        game.Seconds(2f);
        Assert.True(Centre.X > start.X + 0.3f);

        var lair = Lairs().MinBy(lair => Vector3.Distance(lair.Position, start))!;
        // Taken now because the lair is expected to be gone after the victory. A name such as
        // "monster 12" gives the id 12.
        var (position, id) = (lair.Position, lair.Name.Split(' ')[1]);
        // Before the march the server refuses the battle, although the request names an existing
        // monster.
        Assert.False(IsGranted(Begin, $"'battle', 'monster:{id}'"));
        Tap(position);
        // Escape has to close the lair's menu, so the march button can be touched again only after
        // a second tap.
        TestPlayerInput.Press(Key.Escape);
        Assert.False(TestPlayerInput.CanTouch("World/monster/march"));
        Tap(position);
        TestPlayerInput.Touch("World/monster/march");
        game.Await(() => Vector3.Distance(Army, start) > 1f);
        // The cross product of two unit vectors has the sine of their angle as its length, so 0.01
        // allows about 0.6 degrees off the straight line to the lair.
        Assert.Equal(0f, Vector3.Cross((Army - start).Normalized(), (position - start).Normalized()).Length(), 0.01f);
        game.Seconds(4f);

        TestPlayerInput.Touch("Deployment/fight");
        TestPlayerInput.Touch("Fight/skip");
        game.StepUntil(() => TestPlayerInput.Find("Result") is not null);
        game.Await(() => TestPlayerInput.Find("Result/reward") is { Visible: true });
        TestPlayerInput.Touch("Result/home");
        AwaitMap();
        // An exact sum, so a reward paid twice fails as well as a missing one.
        Assert.Equal(coins + (int)ServerTables.Read("world.json")["reward"]!["coin"]!, Coins);
        Assert.InRange(Vector3.Distance(Army, position), 1f, 2f);
        Assert.DoesNotContain(Lairs(), other => other.Position == position);
        // With the monster beaten, the server must refuse both another march and another battle,
        // or the reward could be earned again.
        Assert.False(IsGranted(March, $"'monster', {id}"));
        Assert.False(IsGranted(Begin, $"'battle', 'monster:{id}'"));

        TestPlayerInput.Touch("World/toHome");
        Assert.InRange(Vector3.Distance(Centre, start), 0f, 4f);
        TestPlayerInput.Press(Key.Escape);
        game.AwaitHome();
        game.Steps(100);
        Assert.Empty(Lairs());
    }

    [Fact]
    public void Monsters_of_a_lair_do_not_walk_through_each_other()
    {
        // Holds each pair in both orders. The check for emptiness matters because Assert.All
        // passes on an empty list.
        var pairs = (
            from lair in Lairs()
            let monsters = lair.Children.Where(figure => figure.Get<SlgMonsterMove>() is not null).ToArray()
            from one in monsters
            from other in monsters
            where one != other
            select (one, other)).ToArray();
        Assert.NotEmpty(pairs);
        // At this scale a frame of 0.02 seconds is 0.4 seconds of play, so the 200 frames cover 80
        // seconds of walking.
        Time.Scale = 20f;
        for (var frame = 0; frame < 200; frame++)
        {
            Game.Current.Frame(0.02);
            Assert.All(pairs, pair => Assert.True(Vector3.Distance(pair.one.Position, pair.other.Position) > 0.7f));
        }
    }

    [Fact]
    public void Fast_scrolling_never_shows_missing_land()
    {
        Camera.Main!.Owner.Get<SlgTouchController>()!.SetCameraSize(11f);
        for (var flick = 0; flick < 3; flick++)
        {
            TestPlayerInput.Drag(new Vector2(1200f, 400f), new Vector2(200f, 300f));
            // Tests six pixels, the left, middle and right of the upper and the lower screen edge,
            // after each flick.
            Assert.All(new[] { 0f, 640f, 1280f }, x => Assert.True(HasLand(new Vector2(x, 0f)) && HasLand(new Vector2(x, 720f))));
        }

        static bool HasLand(Vector2 pixel)
        {
            var at = Camera.Main!.GroundUnder(pixel);
            // Points beyond X = 160 pass without a ray. Elsewhere a ray from height 20 down to -5
            // has to hit something on layer 8, given as a bit mask.
            return at.X > 160f || Game.Current.Physics.CastLine(at with { Y = 20f }, at with { Y = -5f }, 1 << 8, out _);
        }
    }

    [Fact]
    public void Every_monster_has_a_valid_army_and_every_town_a_name()
    {
        // Has to come first, since the script below reads the monsters and towns from the Answer
        // that this request leaves behind.
        Assert.True(IsGranted(Look, "'all', 1"));
        // A town counts as unnamed when Text gives back the key it was asked for, such as "town.x"
        // for x.
        game.Run("""
            for _, monster in ipairs(Answer.monsters) do
              local battle = require("World.Monsters").Battle(monster)
              require "Battle.Define"(battle)
              assert(#Battle.CorpsOf(battle.enemy) > monster.level and not require "World.Ground"(monster).isWater)
              assert(Battle.FactorsOf(battle.enemy, battle) >= CorpsDataMgr.GetGrowth(monster.level, 1))
            end
            for _, town in ipairs(Answer.towns) do
              assert(Text("town." .. town.name) ~= "town." .. town.name, town.name)
            end
            """);
    }

    internal static SceneObject[] Lairs() =>
        [.. Game.Current.Objects.Roots.SelectMany(root => root.Subtree()).Where(o => o.Name.StartsWith("monster "))];

    /// <summary>
    /// The button can be touched before the map has settled, so 100 more steps follow.
    /// </summary>
    private void AwaitMap()
    {
        game.Await(() => TestPlayerInput.CanTouch("World/toHome"));
        game.Steps(100);
    }

    /// <summary>
    /// Began and Ended are both queued before a step runs, which makes a short tap. A position
    /// without a screen point throws at Value.
    /// </summary>
    private void Tap(Vector3 position)
    {
        var pixel = Camera.Main!.ToScreen(position)!.Value;
        Input.Touch(1, pixel, TouchPhase.Began);
        Input.Touch(1, pixel, TouchPhase.Ended);
        game.Steps(3);
    }

    /// <summary>
    /// Granted is cleared first, as an older answer would end the wait at once. The parameters are
    /// pasted into the script as they are, so text needs its own quotes.
    /// </summary>
    private bool IsGranted(int request, string parameters)
    {
        game.Run($"Granted = nil Server.Request({request}, function(ok, _, data) Granted, Answer = ok, data end, {parameters})");
        game.Await(() => game.Evaluate("Granted") is not null);
        return game.Evaluate("Granted") is true;
    }
}
