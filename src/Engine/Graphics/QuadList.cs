using System.Numerics;

namespace Engine;

public readonly record struct QuadVertex(Vector3 Position, Vector2 Uv, uint Rgba);

/// <summary>Flat pieces of four vertices each, in the world, corner after corner. Both of their sides are seen.</summary>
public sealed class QuadList
{
    public List<QuadVertex> Vertices { get; } = [];

    public void Clear() => Vertices.Clear();

    /// <summary>A piece with the whole texture on it; <paramref name="right"/> and <paramref name="up"/> lead from its centre to its edges.</summary>
    public void Add(Vector3 centre, Vector3 right, Vector3 up, uint rgba) => Add(centre, right, up, rgba, Vector2.Zero, Vector2.One);

    /// <summary>A piece with the part of the texture from <paramref name="upperLeft"/> to <paramref name="lowerRight"/>.</summary>
    public void Add(Vector3 centre, Vector3 right, Vector3 up, uint rgba, Vector2 upperLeft, Vector2 lowerRight)
    {
        Vertices.Add(new QuadVertex(centre - right - up, new Vector2(upperLeft.X, lowerRight.Y), rgba));
        Vertices.Add(new QuadVertex(centre + right - up, lowerRight, rgba));
        Vertices.Add(new QuadVertex(centre + right + up, new Vector2(lowerRight.X, upperLeft.Y), rgba));
        Vertices.Add(new QuadVertex(centre - right + up, upperLeft, rgba));
    }

    /// <summary>A piece between two lines, the second and third point on the newer one, with a colour for each.</summary>
    public void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, uint from, uint to)
    {
        Vertices.Add(new QuadVertex(a, Vector2.Zero, from));
        Vertices.Add(new QuadVertex(b, Vector2.UnitY, from));
        Vertices.Add(new QuadVertex(c, Vector2.One, to));
        Vertices.Add(new QuadVertex(d, Vector2.UnitX, to));
    }

    /// <summary>A straight piece of ribbon that shows the camera its broad side, with a width and a colour at each end.</summary>
    public void AddBand(Camera camera, Vector3 start, Vector3 end, float startWidth, float endWidth, uint from, uint to)
    {
        var side = Vector3.Cross(end - start, start - camera.Owner.Position).Normalized() / 2f;
        Add(start - side * startWidth, start + side * startWidth, end + side * endWidth, end - side * endWidth, from, to);
    }
}
