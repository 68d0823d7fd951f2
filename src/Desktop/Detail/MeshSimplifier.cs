using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>
/// Builds coarser copies of a mesh by repeated edge collapse, always of the edge whose loss changes the shape least. Edges between two
/// colours count as part of the shape. Faces keep their colours.
/// </summary>
internal sealed class MeshSimplifier
{
    private const float BorderWeight = 3f;

    private readonly List<MeshFace> faces = [];
    private readonly PriorityQueue<CollapsibleEdge, float> edges = new();
    private int triangleCount;

    public MeshSimplifier(Mesh mesh)
    {
        var vertexes = new Dictionary<Vector3, SimplifierVertex>();
        for (var i = 0; i < mesh.Indices.Length; i += 3)
            AddFace(At(i), At(i + 1), At(i + 2), mesh.Vertices[mesh.Indices[i]].Rgba);
        triangleCount = faces.Count;
        foreach (var face in faces)
            AddBorderPlanes(face);
        foreach (var face in faces)
            foreach (var (a, b) in face.Sides)
                AddEdge(a, b);

        SimplifierVertex At(int index)
        {
            var position = mesh.Vertices[mesh.Indices[index]].Position;
            return vertexes.TryGetValue(position, out var known) ? known
                : vertexes[position] = new SimplifierVertex { Position = position };
        }
    }

    /// <summary>
    /// Collapses edges until at most <paramref name="maxTriangles"/> triangles are left, and returns a copy of the simplified mesh. Each
    /// call must ask for fewer triangles than the last.
    /// </summary>
    public Mesh Reduce(int maxTriangles)
    {
        while (triangleCount > maxTriangles && edges.TryDequeue(out var edge, out _))
            if (edge.IsCurrent)
                Collapse(edge.A, edge.B, edge.Target);
        return Copy();
    }

    private void AddFace(SimplifierVertex a, SimplifierVertex b, SimplifierVertex c, uint rgba)
    {
        var face = new MeshFace { A = a, B = b, C = c, Rgba = rgba };
        if (face.IsDegenerate)
            return;
        faces.Add(face);
        var plane = new Quadric(face.Normal.Normalized(), a.Position, face.Normal.Length());
        foreach (var vertex in (ReadOnlySpan<SimplifierVertex>)[a, b, c])
        {
            vertex.Faces.Add(face);
            vertex.Planes += plane;
        }
    }

    /// <summary>
    /// Keeps the borders between colours in place: for each edge of the face where its colour ends, adds a plane perpendicular to the face,
    /// from which moving the edge's ends is costly.
    /// </summary>
    private static void AddBorderPlanes(MeshFace face)
    {
        foreach (var (from, to) in face.Sides)
        {
            if (from.Faces.Exists(f => f != face && f.Rgba == face.Rgba && f.Has(to)))
                continue;
            var along = to.Position - from.Position;
            var plane = new Quadric(Vector3.Cross(along, face.Normal).Normalized(), from.Position, BorderWeight * along.LengthSquared());
            from.Planes += plane;
            to.Planes += plane;
        }
    }

    private void AddEdge(SimplifierVertex a, SimplifierVertex b)
    {
        var planes = a.Planes + b.Planes;
        var (best, min) = (a.Position, float.MaxValue);
        for (var fraction = 0f; fraction <= 1f; fraction += 0.5f)
        {
            var position = Vector3.Lerp(a.Position, b.Position, fraction);
            var loss = planes.At(position) + FlipCost(a, b, position) + FlipCost(b, a, position);
            if (loss < min)
                (best, min) = (position, loss);
        }
        edges.Enqueue(new CollapsibleEdge(a, b, a.Version, b.Version, best), min);
    }

    private void Collapse(SimplifierVertex kept, SimplifierVertex lost, Vector3 position)
    {
        kept.Position = position;
        kept.Planes += lost.Planes;
        kept.Version++;
        lost.Version = -1;
        lost.Faces.RemoveAll(static f => f.IsDegenerate);
        foreach (var face in lost.Faces)
        {
            if (face.Has(kept))
                triangleCount--;
            else
                kept.Faces.Add(face);
            face.Replace(lost, kept);
        }
        kept.Faces.RemoveAll(static f => f.IsDegenerate);
        foreach (var face in kept.Faces)
            foreach (var (a, b) in face.Sides)
                if (a == kept || b == kept)
                    AddEdge(a, b);
    }

    /// <summary>
    /// Returns the cost of moving a vertex to a new position, due to faces that this would flip over. It grows with their area: low for a
    /// stud, high for a shield.
    /// </summary>
    private static float FlipCost(SimplifierVertex moved, SimplifierVertex other, Vector3 newPosition)
    {
        var (cost, before) = (0f, moved.Position);
        foreach (var face in moved.Faces)
        {
            if (face.IsDegenerate || face.Has(other))
                continue;
            var across = face.Normal;
            moved.Position = newPosition;
            if (Vector3.Dot(across, face.Normal) < 0f)
                cost += across.LengthSquared();
            moved.Position = before;
        }
        return cost;
    }

    private Mesh Copy()
    {
        var vertices = new List<MeshVertex>();
        foreach (var face in faces)
        {
            if (face.IsDegenerate)
                continue;
            var normal = face.Normal.Normalized();
            vertices.Add(new MeshVertex(face.A.Position, normal, Vector2.Zero, face.Rgba));
            vertices.Add(new MeshVertex(face.B.Position, normal, Vector2.Zero, face.Rgba));
            vertices.Add(new MeshVertex(face.C.Position, normal, Vector2.Zero, face.Rgba));
        }
        return new Mesh([.. vertices], [.. Enumerable.Range(0, vertices.Count)]);
    }

    private sealed class SimplifierVertex
    {
        public Vector3 Position { get; set; }

        /// <summary>
        /// The planes from which moving the vertex is costly: those of the original faces around it and around the vertices merged into it.
        /// </summary>
        public Quadric Planes { get; set; }

        /// <summary>
        /// Counts the moves of the vertex, so that edges with an outdated cost are recognised; negative once it has been merged into
        /// another vertex.
        /// </summary>
        public int Version { get; set; }

        public List<MeshFace> Faces { get; } = [];
    }

    private sealed class MeshFace
    {
        public required SimplifierVertex A { get; set; }

        public required SimplifierVertex B { get; set; }

        public required SimplifierVertex C { get; set; }

        public required uint Rgba { get; init; }

        public bool IsDegenerate => A == B || B == C || C == A;

        /// <summary>Not normalised: points out of the surface, with twice the face's area as its length.</summary>
        public Vector3 Normal => Vector3.Cross(B.Position - A.Position, C.Position - A.Position);

        public (SimplifierVertex From, SimplifierVertex To)[] Sides => [(A, B), (B, C), (C, A)];

        public bool Has(SimplifierVertex vertex) => A == vertex || B == vertex || C == vertex;

        public void Replace(SimplifierVertex lost, SimplifierVertex kept)
        {
            A = A == lost ? kept : A;
            B = B == lost ? kept : B;
            C = C == lost ? kept : C;
        }
    }

    private readonly record struct CollapsibleEdge(SimplifierVertex A, SimplifierVertex B, int VersionOfA, int VersionOfB, Vector3 Target)
    {
        /// <summary>Whether the edge's cost is still valid, since neither end has moved after it was computed.</summary>
        public bool IsCurrent => A.Version == VersionOfA && B.Version == VersionOfB;
    }
}
