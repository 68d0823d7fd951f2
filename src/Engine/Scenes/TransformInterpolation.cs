using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Displays objects that are moved in fixed steps between their last two transforms, so that they move smoothly at any frame rate. Only
/// particles, late-frame hooks and drawing see the interpolated transforms; afterwards the exact ones are restored.
/// </summary>
internal sealed class TransformInterpolation
{
    /// <summary>
    /// Maximum distance in world units that an object can move in one fixed step to be displayed as a smooth movement. A longer move counts
    /// as a teleport and shows at once.
    /// </summary>
    public const float TeleportDistance = 3f;

    private readonly List<InterpolatedTransform> transforms = [];

    public List<VisualRotationSmoothing> SmoothedRotations { get; } = [];

    public CrowdSpacing Crowd { get; } = new();

    public void BeginStep() => transforms.Clear();

    /// <summary>Registers an object that is about to be moved.</summary>
    public void Add(SceneObject moved) =>
        transforms.Add(new InterpolatedTransform { Target = moved, Parent = moved.Parent, Previous = TransformState.Read(moved) });

    public void Show()
    {
        var fraction = Math.Min(Time.SinceStep / Time.FixedStep, 1f);
        foreach (ref var interpolatedTransform in CollectionsMarshal.AsSpan(transforms))
        {
            var (before, now) = (interpolatedTransform.Previous, TransformState.Read(interpolatedTransform.Target));
            interpolatedTransform.Current = interpolatedTransform.Shown = now;
            if (interpolatedTransform.Target.Parent != interpolatedTransform.Parent
                || Vector3.Distance(before.Position, now.Position) > TeleportDistance)
                continue;
            interpolatedTransform.Shown =
                new(Vector3.Lerp(before.Position, now.Position, fraction), Quaternion.Lerp(before.Rotation, now.Rotation, fraction));
            interpolatedTransform.Shown.ApplyTo(interpolatedTransform.Target);
        }
        foreach (var soft in SmoothedRotations)
            soft.Show();
        Crowd.Show();
    }

    /// <summary>
    /// Restores the exact transforms after a frame was drawn with interpolated ones, except for those that a late-frame hook has changed.
    /// </summary>
    public void RestoreTransforms()
    {
        Crowd.RestorePositions();
        foreach (var soft in SmoothedRotations)
            soft.RestoreRotation();
        foreach (ref var interpolatedTransform in CollectionsMarshal.AsSpan(transforms))
        {
            var (found, shown) = (TransformState.Read(interpolatedTransform.Target), interpolatedTransform.Shown);
            var exact = new TransformState(
                found.Position == shown.Position ? interpolatedTransform.Current.Position : found.Position,
                found.Rotation == shown.Rotation ? interpolatedTransform.Current.Rotation : found.Rotation);
            exact.ApplyTo(interpolatedTransform.Target);
        }
    }

    private readonly record struct TransformState(Vector3 Position, Quaternion Rotation)
    {
        public static TransformState Read(SceneObject obj) => new(obj.LocalPosition, obj.LocalRotation);

        public void ApplyTo(SceneObject obj) => obj.SetLocal(Position, Rotation, obj.LocalScale);
    }

    private struct InterpolatedTransform
    {
        public SceneObject Target;
        public SceneObject? Parent;
        public TransformState Previous;
        public TransformState Current;
        public TransformState Shown;
    }
}
