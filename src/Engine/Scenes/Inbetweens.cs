using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Shows what the fixed steps move between its last two places, so that it moves evenly at any frame rate. Only particles, late hooks
/// and the drawing see it there; then it is put back exactly.
/// </summary>
internal sealed class Inbetweens
{
    /// <summary>Further than this in one step is a jump, and not shown on its way.</summary>
    public const float LongestStride = 3f;

    private readonly List<Stride> strides = [];

    public List<SoftTurning> Turning { get; } = [];

    public void BeginStep() => strides.Clear();

    /// <summary>Takes in an object that is about to be moved.</summary>
    public void Add(SceneObject moved) => strides.Add(new Stride { Moved = moved, Parent = moved.Parent, Before = Placement.Of(moved) });

    public void Show()
    {
        var share = Math.Min(Time.SinceStep / Time.FixedStep, 1f);
        foreach (ref var stride in CollectionsMarshal.AsSpan(strides))
        {
            var (before, now) = (stride.Before, stride.Now = stride.Shown = Placement.Of(stride.Moved));
            if (stride.Moved.Parent != stride.Parent || Vector3.Distance(before.Position, now.Position) > LongestStride)
                continue;
            stride.Shown = new(Vector3.Lerp(before.Position, now.Position, share), Quaternion.Lerp(before.Rotation, now.Rotation, share));
            stride.Shown.Put(stride.Moved);
        }
        foreach (var soft in Turning)
            soft.Show();
    }

    /// <summary>What a late hook has placed anew stays where it is.</summary>
    public void PutBack()
    {
        foreach (var soft in Turning)
            soft.PutBack();
        foreach (ref var stride in CollectionsMarshal.AsSpan(strides))
        {
            var (found, shown) = (Placement.Of(stride.Moved), stride.Shown);
            new Placement(
                found.Position == shown.Position ? stride.Now.Position : found.Position,
                found.Rotation == shown.Rotation ? stride.Now.Rotation : found.Rotation).Put(stride.Moved);
        }
    }

    private readonly record struct Placement(Vector3 Position, Quaternion Rotation)
    {
        public static Placement Of(SceneObject placed) => new(placed.LocalPosition, placed.LocalRotation);

        public void Put(SceneObject placed) => placed.SetLocal(Position, Rotation, placed.LocalScale);
    }

    private struct Stride
    {
        public SceneObject Moved;
        public SceneObject? Parent;
        public Placement Before;
        public Placement Now;
        public Placement Shown;
    }
}
