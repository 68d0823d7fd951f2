using System.Numerics;

namespace Engine;

/// <summary>Quads in world space, four vertices each, in order around the edge. Both sides are visible.</summary>
public sealed class QuadList
{
    public List<EffectQuadVertex> Vertices { get; } = [];

    public void Clear() => Vertices.Clear();

    /// <summary>
    /// Adds a quad with the whole texture. <paramref name="right"/> and <paramref name="up"/> lead from the centre to the edges.
    /// </summary>
    public void Add(Vector3 centre, Vector3 right, Vector3 up, uint rgba) => Add(centre, right, up, rgba, Vector2.Zero, Vector2.One);

    /// <summary>Adds a quad with the part of the texture from <paramref name="upperLeft"/> to <paramref name="lowerRight"/>.</summary>
    public void Add(Vector3 centre, Vector3 right, Vector3 up, uint rgba, Vector2 upperLeft, Vector2 lowerRight)
    {
        Vertices.Add(new EffectQuadVertex(centre - right - up, new Vector2(upperLeft.X, lowerRight.Y), rgba));
        Vertices.Add(new EffectQuadVertex(centre + right - up, lowerRight, rgba));
        Vertices.Add(new EffectQuadVertex(centre + right + up, new Vector2(lowerRight.X, upperLeft.Y), rgba));
        Vertices.Add(new EffectQuadVertex(centre - right + up, upperLeft, rgba));
    }

    /// <summary>Adds the segment of a ribbon between two sections. The texture is stretched over the length of the whole ribbon.</summary>
    public void Add(in RibbonSection from, in RibbonSection to)
    {
        Vertices.Add(new EffectQuadVertex(from.Left, new Vector2(from.Along, 0f), from.Rgba));
        Vertices.Add(new EffectQuadVertex(from.Right, new Vector2(from.Along, 1f), from.Rgba));
        Vertices.Add(new EffectQuadVertex(to.Right, new Vector2(to.Along, 1f), to.Rgba));
        Vertices.Add(new EffectQuadVertex(to.Left, new Vector2(to.Along, 0f), to.Rgba));
    }
}
