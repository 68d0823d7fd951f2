using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Placement: x right, y up, z forward; Euler angles in degrees turn about z, then x, then y.</summary>
public sealed partial class SceneObject
{
    private const long Never = long.MinValue;

    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private WorldTransform transform;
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
        get => EulerRotation.ToEuler(localRotation);
        set => LocalRotation = EulerRotation.FromEuler(value);
    }

    public Vector3 Position
    {
        get
        {
            UpdateWorldTransform();
            return transform.Position;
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
        get => EulerRotation.ToEuler(Rotation);
        set => Rotation = EulerRotation.FromEuler(value);
    }

    /// <summary>Scale in the world, component by component; a turned child of an unevenly scaled parent is not skewed.</summary>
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
            matrix.Translation = transform.Position;
            return matrix;
        }
    }

    /// <summary>A point given in this object's own measure, in the world.</summary>
    public Vector3 ToWorld(Vector3 local)
    {
        UpdateWorldTransform();
        return transform.Position + Vector3.Transform(local * scale, rotation);
    }

    public Vector3 ToLocal(Vector3 world)
    {
        UpdateWorldTransform();
        var turned = Vector3.Transform(world - transform.Position, Quaternion.Conjugate(rotation));
        return Divide(turned, scale);
    }

    /// <summary>Turns its forward axis towards a point of the world; it stays as it is when it stands there.</summary>
    public void LookAt(Vector3 point)
    {
        if (point != Position)
            Rotation = EulerRotation.LookRotation(point - Position);
    }

    /// <summary>Sets local position, rotation and scale at once; what an animation does to every node in every frame.</summary>
    public void SetLocal(Vector3 newPosition, Quaternion newRotation, Vector3 newScale)
    {
        (localPosition, localRotation, localScale) = (newPosition, newRotation, newScale);
        MarkMoved();
    }

    /// <summary>An object that is flattened to nothing has no measure of its own: everything is at its zero.</summary>
    private static Vector3 Divide(Vector3 value, Vector3 divisor)
    {
        return new Vector3(Part(value.X, divisor.X), Part(value.Y, divisor.Y), Part(value.Z, divisor.Z));

        static float Part(float value, float divisor) => divisor == 0f ? 0f : value / divisor;
    }

    /// <summary>What is moved in one fixed step after the other is on its way, and not just put somewhere.</summary>
    private void RegisterForInterpolation()
    {
        if (!Time.InStep || lastMovedStep == Time.Steps)
            return;
        if (lastMovedStep == Time.Steps - 1)
            Game.Current.Interpolation.Add(this);
        lastMovedStep = Time.Steps;
    }

    /// <summary>Marks the subtree. A node below a marked one is marked already, so this ends early; and the children of
    /// a soldier whom nobody draws are never looked at.</summary>
    private void MarkMoved()
    {
        if (transform.IsDirty)
            return;
        transform.IsDirty = true;
        if (!hasCleanChild)
            return;
        hasCleanChild = false;
        foreach (var child in children)
            child.MarkMoved();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void UpdateWorldTransform()
    {
        if (transform.IsDirty)
            ComputeWorldTransform();
    }

    private void ComputeWorldTransform()
    {
        transform.IsDirty = false;
        if (parent is null)
        {
            (transform.Position, rotation, scale) = (localPosition, localRotation, localScale);
            return;
        }
        parent.hasCleanChild = true;
        transform.Position = parent.ToWorld(localPosition);
        rotation = parent.rotation * localRotation;
        scale = parent.scale * localScale;
    }

    /// <summary>One record, so that the most frequent question of a battle, where somebody is, costs one fetch from memory.</summary>
    private struct WorldTransform
    {
        public Vector3 Position;
        public bool IsDirty;
    }
}
