using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The object's transform: x points right, y up, z forward. Euler angles are in degrees, applied about z, then x, then y.
/// </summary>
public sealed partial class SceneObject
{
    private const long Never = long.MinValue;

    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private CachedWorldPosition position;
    private Quaternion rotation = Quaternion.Identity;
    private Vector3 scale = Vector3.One;
    private bool hasCleanChild;
    private long lastMovedStep = Never;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            RegisterForInterpolation();
            localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            RegisterForInterpolation();
            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkMoved();
        }
    }

    public Vector3 LocalEulerAngles
    {
        get => RotationMath.ToEuler(localRotation);
        set => LocalRotation = RotationMath.FromEuler(value);
    }

    public Vector3 Position
    {
        get
        {
            UpdateWorldTransform();
            return position.Position;
        }
        set => LocalPosition = parent is null ? value : parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            UpdateWorldTransform();
            return rotation;
        }
        set => LocalRotation = parent is null ? value : Quaternion.Conjugate(parent.Rotation) * value;
    }

    public Vector3 EulerAngles
    {
        get => RotationMath.ToEuler(Rotation);
        set => Rotation = RotationMath.FromEuler(value);
    }

    /// <summary>
    /// Scale in world space: the object's own scale multiplied by those of all ancestors, axis by axis. A rotated child of an unevenly
    /// scaled parent is therefore not skewed.
    /// </summary>
    public Vector3 Scale
    {
        get
        {
            UpdateWorldTransform();
            return scale;
        }
        set => LocalScale = parent is null ? value : Divide(value, parent.Scale);
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix4x4 WorldMatrix
    {
        get
        {
            UpdateWorldTransform();
            var matrix = Matrix4x4.CreateFromQuaternion(rotation);
            matrix.M11 *= scale.X;
            matrix.M12 *= scale.X;
            matrix.M13 *= scale.X;
            matrix.M21 *= scale.Y;
            matrix.M22 *= scale.Y;
            matrix.M23 *= scale.Y;
            matrix.M31 *= scale.Z;
            matrix.M32 *= scale.Z;
            matrix.M33 *= scale.Z;
            matrix.Translation = position.Position;
            return matrix;
        }
    }

    /// <summary>Converts a point from this object's local space to world space.</summary>
    public Vector3 ToWorld(Vector3 local)
    {
        UpdateWorldTransform();
        return position.Position + Vector3.Transform(local * scale, rotation);
    }

    /// <summary>Converts a point from world space to this object's local space.</summary>
    public Vector3 ToLocal(Vector3 world)
    {
        UpdateWorldTransform();
        var turned = Vector3.Transform(world - position.Position, Quaternion.Conjugate(rotation));
        return Divide(turned, scale);
    }

    /// <summary>Points the forward axis at a world position. Does nothing if the object is at that position.</summary>
    public void LookAt(Vector3 point)
    {
        if (point != Position)
            Rotation = RotationMath.LookRotation(point - Position);
    }

    /// <summary>
    /// Sets position, rotation and scale relative to the parent in one call, as animations do for every node in every frame. Such moves are
    /// not interpolated between fixed steps.
    /// </summary>
    public void SetLocal(Vector3 newPosition, Quaternion newRotation, Vector3 newScale)
    {
        localPosition = newPosition;
        localRotation = newRotation;
        localScale = newScale;
        MarkMoved();
    }

    /// <summary>Whether the given fixed step or a later one has moved the object.</summary>
    internal bool HasMovedInStepsSince(long step) => lastMovedStep >= step;

    /// <summary>Divides component by component; 0 for a zero divisor, so that an object scaled to zero does not cause infinities.</summary>
    private static Vector3 Divide(Vector3 value, Vector3 divisor)
    {
        return new Vector3(Part(value.X, divisor.X), Part(value.Y, divisor.Y), Part(value.Z, divisor.Z));

        static float Part(float value, float divisor) => divisor == 0f ? 0f : value / divisor;
    }

    /// <summary>
    /// Called before each move. If the object has also moved in the previous fixed step, registers it to be displayed with interpolated
    /// transforms. A single move shows at once, as it usually places the object.
    /// </summary>
    private void RegisterForInterpolation()
    {
        if (!Time.InStep || lastMovedStep == Time.Steps)
            return;
        if (lastMovedStep == Time.Steps - 1)
            Game.Current.Interpolation.Add(this);
        lastMovedStep = Time.Steps;
    }

    /// <summary>
    /// Marks the world transforms of this object and its descendants as outdated. Stops at objects that are already marked, as their
    /// descendants are too: the children of a soldier that is not drawn are never visited.
    /// </summary>
    private void MarkMoved()
    {
        if (position.IsDirty)
            return;
        position.IsDirty = true;
        if (!hasCleanChild)
            return;
        hasCleanChild = false;
        foreach (var child in children)
            child.MarkMoved();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void UpdateWorldTransform()
    {
        if (position.IsDirty)
            ComputeWorldTransform();
    }

    private void ComputeWorldTransform()
    {
        position.IsDirty = false;
        if (parent is null)
        {
            position.Position = localPosition;
            rotation = localRotation;
            scale = localScale;
            return;
        }
        parent.hasCleanChild = true;
        position.Position = parent.ToWorld(localPosition);
        rotation = parent.rotation * localRotation;
        scale = parent.scale * localScale;
    }

    /// <summary>
    /// Position and flag lie together, so that the most frequent query of a battle, an object's position, needs one memory access.
    /// </summary>
    private struct CachedWorldPosition
    {
        public Vector3 Position;
        public bool IsDirty;
    }
}
