using System.Numerics;

namespace Engine;

/// <summary>
/// Displays a figure in a crowd slightly beside its true position, so that it hides less of those behind it. Purely visual, like
/// <see cref="TransformInterpolation"/>. The object's <see cref="CapsuleCollider"/> defines its size.
/// </summary>
public sealed class VisualSpacing : Component
{
    /// <summary>Maximum distance in world units between the true and the displayed position.</summary>
    public const float MaxOffset = 0.8f;

    /// <summary>Maximum speed of a figure that walks, charges or dives, in world units per second. A faster one was placed.</summary>
    private const float MaxSpeed = 50f;

    private CapsuleCollider? capsule;
    private Vector2? lastPosition;
    private long lastStep;
    private Vector3 trueLocalPosition, shownLocalPosition;

    /// <summary>Offset on the ground from the true to the displayed position.</summary>
    internal Vector2 Offset { get; private set; }

    /// <summary>Radius of the figure; 0 when it needs no room, like a fallen soldier.</summary>
    internal float Radius => capsule is { Enabled: true } ? capsule.WorldRadius : 0f;

    /// <summary>
    /// Returns the true position on the ground, and the distance that the figure has walked since the last frame. A figure that was placed
    /// at its position instead has not walked, and loses its offset.
    /// </summary>
    internal (Vector2 Position, float Walked) Follow()
    {
        var position = Owner.Position.ToGround();
        var moved = Vector2.Distance(lastPosition ?? position, position);
        var isPlaced = lastPosition is null || moved > MaxSpeed * (Time.Delta + Time.FixedStep)
            || moved > 0f && !Owner.HasMovedInStepsSince(lastStep);
        if (isPlaced)
            Offset = Vector2.Zero;
        (lastPosition, lastStep) = (position, Time.Steps);
        return (position, isPlaced ? 0f : moved);
    }

    internal void Show(Vector2 offset)
    {
        Offset = offset;
        trueLocalPosition = Owner.LocalPosition;
        Owner.Position += new Vector3(offset.X, 0f, offset.Y);
        shownLocalPosition = Owner.LocalPosition;
    }

    internal void RestorePosition()
    {
        if (Owner.LocalPosition == shownLocalPosition)
            Owner.LocalPosition = trueLocalPosition;
    }

    /// <summary>Removes the offset of a figure that is not displayed: its object may be used for another one next.</summary>
    internal void Forget() => lastPosition = null;

    protected internal override void OnCreate() => capsule = Owner.Get<CapsuleCollider>();

    protected internal override void OnEnabled() => Game.Current.Interpolation.Crowd.Add(this);

    protected internal override void OnDisabled()
    {
        Game.Current.Interpolation.Crowd.Remove(this);
        Forget();
    }
}
