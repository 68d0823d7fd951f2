using Engine;

namespace GameHost;

/// <summary>Makes the object float up and down around its initial height. Other scripts can still move it horizontally.</summary>
public sealed class FloatMove : Component
{
    private const int Phases = 90;

    private float radian;
    private float height;

    /// <summary>How far the sine wave advances per frame, in radians, however long the frame took.</summary>
    public float perRadian = 0.05f;

    public float radius = 0.1f;

    protected override void OnFirstFrame() => (height, radian) = (Owner.Position.Y, RandomSource.Cosmetic.Range(0, Phases));

    protected override void OnFrame()
    {
        radian += perRadian;
        Owner.Position = Owner.Position with { Y = height + MathF.Sin(radian) * radius };
    }
}
