using System.Numerics;
using Desktop;
using Engine;
using GameHost;

namespace Bench;

/// <summary>The city and the world map in a window, as a player has them.</summary>
internal static class WorldSuite
{
    private const int Crossings = 5;
    private const int SettlingFrames = 20;
    private const float CitySeconds = 5f;

    /// <summary>Squares in a second: more than half the width of the picture.</summary>
    private const float Speed = 22f;

    private static readonly Vector3[] Corners = [new(25f, 0f, 25f), new(135f, 0f, 135f)];

    public static void Run()
    {
        if (!Measure.HasDisplay("figures of the world"))
            return;
        using var window = new Window("World");
        using var game = new TestBattle(null, show: window.Attach);
        RealTime.Frame = _ => window.Frame(Game.Current);
        Screen.FrameRate = 0;
        // In its first frames the driver is still compiling shaders.
        for (var frame = 0; frame < SettlingFrames; frame++)
            window.Frame(Game.Current);
        var end = Time.RealNow + CitySeconds;
        Measure.Print("city_fps", 1000 / Frames(window, () => Time.RealNow < end).Average(), "1/s");

        game.Run("World.Open()");
        game.Await(() => SceneObject.Find("Army") is not null);
        var camera = Camera.Main!.Owner.Get<SlgTouchController>()!;
        camera.SetCameraSize(float.MaxValue);
        camera.SetNewCenterPoint(Corners[0]);
        var (frames, afterFirst) = (Cross(window, camera, Corners[1]), MegabytesInUse());
        for (var crossing = 2; crossing <= Crossings; crossing++)
            frames.AddRange(Cross(window, camera, Corners[crossing % 2]));
        Measure.Print("world_fps", 1000 / frames.Average(), "1/s");
        Measure.Print("world_worst_frame_ms", frames.Max(), "ms");
        Measure.Print("world_growth_mb", MegabytesInUse() - afterFirst, "MB");
    }

    /// <summary>Moves the camera as a drag does, as far out as it zooms.</summary>
    private static List<double> Cross(Window window, SlgTouchController camera, Vector3 goal) => Frames(window, () =>
    {
        var (centre, stride) = (camera.GetCenterPoint(), Speed * Time.Delta);
        camera.SetCameraPosition(camera.Owner.Position + (goal - centre).Normalized() * stride);
        Facade.GetManager<SlgObjectManager>(ManagerName.SlgObjManager)!.SetCenterVec(centre.X, centre.Z);
        return Vector3.Distance(centre, goal) > stride;
    });

    /// <summary>The milliseconds of each frame.</summary>
    private static List<double> Frames(Window window, Func<bool> goesOn)
    {
        var frames = new List<double>();
        while (goesOn())
            frames.Add(Measure.Time(() => window.Frame(Game.Current)));
        return frames;
    }

    /// <summary>Of the whole process, since the scripts and the graphics driver have their own.</summary>
    private static double MegabytesInUse()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return Environment.WorkingSet / 1e6;
    }
}
