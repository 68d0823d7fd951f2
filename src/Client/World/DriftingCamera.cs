using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lets a camera drift slowly to and fro around what it looks at.</summary>
public sealed class DriftingCamera : Component
{
    private Vector3 start;

    public Vector3 Target { get; set; }

    /// <summary>How far it goes to either side, in degrees.</summary>
    public float Swing { get; set; } = 6f;

    /// <summary>Seconds until it is back where it began.</summary>
    public float Period { get; set; } = 60f;

    protected override void OnFirstFrame() => start = Owner.Position - Target;

    protected override void OnFrame()
    {
        var turn = MathF.Sin(Time.Now * MathF.Tau / Period) * Swing;
        Owner.Position = Target + Vector3.Transform(start, Angles.FromEuler(new Vector3(0f, turn, 0f)));
        Owner.Rotation = Angles.Look(Target - Owner.Position);
    }
}
