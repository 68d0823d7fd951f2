using System.Numerics;

namespace Engine;

/// <summary>
/// Displays a figure in a crowd slightly beside its true position, so that it hides less of those behind it. Purely visual, like
/// <see cref="TransformInterpolation"/>. The object's <see cref="CapsuleCollider"/> defines its size.
/// </summary>
public sealed class VisualSpacing : Component
{
    private CapsuleCollider? capsule;
    private Vector2 lastPosition;
    private long lastStep;
    private Vector3 trueLocalPosition, shownLocalPosition;

    /// <summary>Distance on the ground from the true to the displayed position.</summary>
    internal Vector2 Offset { get; private set; }

    /// <summary>Radius of the figure; 0 when it does not need any room, like a fallen soldier.</summary>
    internal float Radius => capsule is { Enabled: true } ? capsule.WorldRadius : 0f;

    internal bool IsShown { get; private set; }

    /// <summary>
    /// Returns the true position on the ground, and the distance that the figure has walked since the last frame. A figure that was placed
    /// at its position instead has not walked, and loses its offset.
    /// </summary>
    internal (Vector2 Position, float Walked) Follow()
    {
        var position = Owner.Position.ToGround();
        var moved = Vector2.Distance(lastPosition, position);
        var isPlaced = !IsShown || moved > CrowdSpacing.MaxSpeed * (Time.Delta + Time.FixedStep)
            || moved > 0f && !Owner.HasMovedInStepsSince(lastStep);
        if (isPlaced)
            Offset = Vector2.Zero;
        (lastPosition, lastStep) = (position, Time.Steps);
        return (position, isPlaced ? 0f : moved);
    }

    internal void Show(Vector2 offset)
    {
        (Offset, IsShown) = (offset, true);
        trueLocalPosition = Owner.LocalPosition;
        Owner.Position += new Vector3(offset.X, 0f, offset.Y);
        shownLocalPosition = Owner.LocalPosition;
    }

    internal void Hide() => IsShown = false;

    internal void RestorePosition()
    {
        if (IsShown && Owner.LocalPosition == shownLocalPosition)
            Owner.LocalPosition = trueLocalPosition;
    }

    protected internal override void OnCreate() => capsule = Owner.Get<CapsuleCollider>();

    protected internal override void OnEnabled() => Game.Current.Interpolation.Crowd.Add(this);

    protected internal override void OnDisabled()
    {
        Game.Current.Interpolation.Crowd.Remove(this);
        Hide();
    }
}
