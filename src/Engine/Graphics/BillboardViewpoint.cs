using System.Numerics;

namespace Engine;

/// <summary>The viewpoint that billboards face: a camera of the scene, or the front of the interface.</summary>
public readonly record struct BillboardViewpoint(Vector3 Position, Quaternion Rotation)
{
    public Vector3 Right { get; } = Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up { get; } = Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward { get; } = Vector3.Transform(Vector3.UnitZ, Rotation);

    public static implicit operator BillboardViewpoint(Camera camera) => new(camera.Owner.Position, camera.Owner.Rotation);
}
