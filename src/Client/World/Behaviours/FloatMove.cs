using Engine;

namespace GameHost;

/// <summary>Rises and sinks around the height at which it began, wherever else it is moved.</summary>
public sealed class FloatMove : Component
{
    private const int Phases = 90;

    private float radian;
    private float height;

    /// <summary>How far the wave goes on in each frame, however long that took.</summary>
    public float perRadian = 0.05f;

    public float radius = 0.1f;

    protected override void OnFirstFrame() => (height, radian) = (Owner.Position.Y, RandomSource.Cosmetic.Range(0, Phases));

    protected override void OnFrame()
    {
        radian += perRadian;
        Owner.Position = Owner.Position with { Y = height + MathF.Sin(radian) * radius };
    }
}
