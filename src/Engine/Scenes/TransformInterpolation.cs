using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Shows what the fixed steps move between its last two places, so that it moves evenly at any frame rate. Only particles, late hooks
/// and the drawing see it there; then it is put back exactly.
/// </summary>
internal sealed class TransformInterpolation
{
    /// <summary>Further than this in one step is a jump, and not shown on its way.</summary>
    public const float TeleportDistance = 3f;

    private readonly List<InterpolatedTransform> transforms = [];

    public List<RotationSmoothing> SmoothedRotations { get; } = [];

    public void BeginStep() => transforms.Clear();

    /// <summary>Takes in an object that is about to be moved.</summary>
    public void Add(SceneObject moved) =>
        transforms.Add(new InterpolatedTransform { Target = moved, Parent = moved.Parent, Previous = TransformState.Read(moved) });

    public void Show()
    {
        var fraction = Math.Min(Time.SinceStep / Time.FixedStep, 1f);
        foreach (ref var interpolatedTransform in CollectionsMarshal.AsSpan(transforms))
        {
            var (before, now) = (interpolatedTransform.Previous,
                interpolatedTransform.Current = interpolatedTransform.Shown = TransformState.Read(interpolatedTransform.Target));
            if (interpolatedTransform.Target.Parent != interpolatedTransform.Parent
                || Vector3.Distance(before.Position, now.Position) > TeleportDistance)
                continue;
            interpolatedTransform.Shown =
                new(Vector3.Lerp(before.Position, now.Position, fraction), Quaternion.Lerp(before.Rotation, now.Rotation, fraction));
            interpolatedTransform.Shown.ApplyTo(interpolatedTransform.Target);
        }
        foreach (var soft in SmoothedRotations)
            soft.Show();
    }

    /// <summary>What a late hook has placed anew stays where it is.</summary>
    public void RestoreTransforms()
    {
        foreach (var soft in SmoothedRotations)
            soft.RestoreRotation();
        foreach (ref var interpolatedTransform in CollectionsMarshal.AsSpan(transforms))
        {
            var (found, shown) = (TransformState.Read(interpolatedTransform.Target), interpolatedTransform.Shown);
            new TransformState(
                found.Position == shown.Position ? interpolatedTransform.Current.Position : found.Position,
                found.Rotation == shown.Rotation ? interpolatedTransform.Current.Rotation
                : found.Rotation).ApplyTo(interpolatedTransform.Target);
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
