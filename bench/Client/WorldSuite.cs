using System.Numerics;
using Desktop;
using Engine;
using GameHost;

namespace Bench;

/// <summary>The city and the world map in a window, used as by a player.</summary>
internal static class WorldSuite
{
    private const int Crossings = 5, Directions = 8;
    private const int SettlingFrames = 20;
    private const float CitySeconds = 5f, MarchSeconds = 9f;

    /// <summary>Distance from the middle of the world at which a fling begins.</summary>
    private const float FlingStartDistance = 55f;

    private static readonly float[] Sizes = [4f, 7f, 11f];
    private static readonly Vector3 Middle = new(80f, 0f, 80f);
    private static readonly Vector3[] Corners = [new(25f, 0f, 25f), new(135f, 0f, 135f)];

    public static void Run()
    {
        if (!Measure.HasDisplay("figures of the world"))
            return;
        using var window = new GameWindow("World");
        using var game = new TestBattle(null, show: window.Attach);
        RealTime.Frame = _ => window.Frame(Game.Current);
        Screen.FrameRate = 0;
        // The driver compiles shaders during the first frames.
        for (var frame = 0; frame < SettlingFrames; frame++)
            window.Frame(Game.Current);
        var city = new List<double>();
        for (var end = Time.RealNow + CitySeconds; Time.RealNow < end;)
            city.Add(Measure.Time(() => window.Frame(Game.Current)));
        Measure.Print("city_fps", 1000 / city.Average(), "1/s");

        game.Run("World.Open()");
        game.Await(() => TestPlayerInput.CanTouch("World/toHome"));
        var scroller = new MapScroller(window);
        using (new AwakeProcessors())
        {
            scroller.Start(Corners[0], Sizes[^1]);
            scroller.ScrollTo(Corners[1]);
            var afterFirst = MegabytesInUse();
            for (var crossing = 2; crossing <= Crossings; crossing++)
                scroller.ScrollTo(Corners[crossing % 2]);
            Measure.Print("world_growth_mb", MegabytesInUse() - afterFirst, "MB");
            FlingAndMarch(game, scroller);
        }
        Measure.Print("world_worst_frame_ms", scroller.Frames.Max(), "ms");
        Measure.Print("world_bare_percent", scroller.MaxMissingLandPercent, "%");

        scroller.Frames.Clear();
        scroller.Start(Corners[0], Sizes[^1]);
        scroller.ScrollTo(Corners[1]);
        scroller.ScrollTo(Corners[0]);
        Measure.Print("world_fps", 1000 / scroller.Frames.Average(), "1/s");
    }

    /// <summary>Flings the map in all directions at all zoom levels, and then follows an army on its march.</summary>
    private static void FlingAndMarch(TestBattle game, MapScroller scroller)
    {
        foreach (var size in Sizes)
            for (var i = 0; i < Directions; i++)
            {
                var (up, right) = MathF.SinCos(i * MathF.Tau / Directions);
                scroller.Start(Middle + new Vector3(right, 0f, up) * FlingStartDistance, size);
                scroller.Fling(new Vector2(right, up));
            }
        game.Run("""
            local Army, Map = require "World.Army", require "World.Map"
            local goal = { x = 130, z = 100 }
            Army.March(goal, goal, function() Map.CentreOn(Army.Position()) end, function() end)
            """);
        scroller.RunFor(MarchSeconds);
    }

    /// <summary>Memory of the whole process, since scripts and the graphics driver allocate outside the managed heap.</summary>
    private static double MegabytesInUse()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return Environment.WorkingSet / 1e6;
    }
}
