using System.Numerics;
using Desktop;
using Engine;
using GameHost;

namespace Bench;

/// <summary>Scrolls the world map in a window as a player does, and records the frame times and how much terrain is missing.</summary>
internal sealed class MapScroller(GameWindow window)
{
    private const int Flicks = 3;
    private const float FlickSeconds = 0.2f, GlideSeconds = 1.5f;

    /// <summary>Map squares per second: more than half the width of the screen.</summary>
    private const float Speed = 22f;

    private readonly SlgTouchController camera = Camera.Main!.Owner.Get<SlgTouchController>()!;

    /// <summary>Frame times in milliseconds.</summary>
    public List<double> Frames { get; } = [];

    /// <summary>The largest part of the screen where the world has terrain but none was loaded.</summary>
    public double MaxMissingLandPercent { get; private set; }

    private static Vector2 Middle => new Vector2(Screen.Width, Screen.Height) / 2f;

    public void Start(Vector3 centre, float size)
    {
        camera.SetCameraSize(size);
        camera.SetNewCenterPoint(centre);
    }

    /// <summary>Scrolls at constant speed, as the scripts do to follow an army.</summary>
    public void ScrollTo(Vector3 goal) => RunWhile(() =>
    {
        var (centre, stride) = (camera.GetCenterPoint(), Speed * Time.Delta);
        var next = centre + (goal - centre).Normalized() * stride;
        InstanceManager.Lua.DoString(FormattableString.Invariant($"require('World.Map').CentreOn {{ x = {next.X}, z = {next.Z} }}"));
        return Vector3.Distance(centre, goal) > stride;
    });

    /// <summary>Flicks the map several times, each time by more than the height of the screen, and lets it glide to a stop.</summary>
    public void Fling(Vector2 direction)
    {
        var half = direction * Screen.Height * 0.6f;
        for (var flick = 0; flick < Flicks; flick++)
        {
            Touch(-half, TouchPhase.Began);
            var start = Time.RealNow;
            RunWhile(() =>
            {
                var progress = MathF.Min((float)(Time.RealNow - start) / FlickSeconds, 1f) * 2f - 1f;
                Touch(half * progress, TouchPhase.Moved);
                return progress < 1f;
            });
            Touch(half, TouchPhase.Ended);
        }
        RunFor(GlideSeconds);

        static void Touch(Vector2 fromMiddle, TouchPhase phase) => Input.Touch(1, Middle + fromMiddle, phase);
    }

    public void RunFor(double seconds)
    {
        var end = Time.RealNow + seconds;
        RunWhile(() => Time.RealNow < end);
    }

    private void RunWhile(Func<bool> condition)
    {
        do
        {
            Frames.Add(Measure.Time(() => window.Frame(Game.Current)));
            MaxMissingLandPercent = Math.Max(MaxMissingLandPercent, MissingLandPercent());
        }
        while (condition());
    }

    private double MissingLandPercent()
    {
        const int across = 32, up = 18;
        var streamer = camera.Owner.Get<SlgCamAreaCheckBehaviour>()!;
        var layout = streamer.GetSceneData();
        var (end, bare) = (layout.ToWorld(layout.size.x, layout.size.y), 0);
        for (var i = 0; i < across * up; i++)
        {
            var pixel = new Vector2((i % across + 0.5f) / across * Screen.Width, (i / across + 0.5f) / up * Screen.Height);
            var at = camera.Owner.Get<Camera>()!.GroundUnder(pixel);
            var isInWorld = at.X > layout.position.X && at.Z > layout.position.Z && at.X < end.X && at.Z < end.Y;
            if (isInWorld && !Game.Current.Physics.CastLine(at with { Y = 20f }, at with { Y = -5f }, 1 << layout.layer, out _))
                bare++;
        }
        return 100.0 * bare / (across * up);
    }
}
