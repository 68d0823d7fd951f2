using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A horizontal square that shows its material's texture once. The top of the texture points forward.</summary>
public sealed class GroundDecal : MeshRenderer
{
    public const float SideLength = 10f;

    public GroundDecal()
    {
        Mesh = new Mesh([Corner(0f, 0f), Corner(0f, 1f), Corner(1f, 1f), Corner(1f, 0f)], [0, 1, 2, 0, 2, 3]);
        CastsShadow = false;
    }

    private static MeshVertex Corner(float right, float ahead) =>
        new(new Vector3(right - 0.5f, 0f, ahead - 0.5f) * SideLength, Vector3.UnitY, new Vector2(right, 1f - ahead), uint.MaxValue);
}
