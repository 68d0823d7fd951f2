using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>
/// Makes coarser copies of a mesh for the distance. Again and again it draws together the two corners whose loss changes the shape
/// least; edges where two colours meet count as shape. Faces keep their colours.
/// </summary>
internal sealed class MeshSimplifier
{
    private const float BorderWeight = 3f;

    private readonly List<MeshFace> faces = [];
    private readonly PriorityQueue<CollapsibleEdge, float> edges = new();
    private int triangleCount;

    public MeshSimplifier(Mesh mesh)
    {
        var corners = new Dictionary<Vector3, MeshCorner>();
        for (var i = 0; i < mesh.Indices.Length; i += 3)
            AddFace(At(i), At(i + 1), At(i + 2), mesh.Vertices[mesh.Indices[i]].Rgba);
        triangleCount = faces.Count;
        foreach (var face in faces)
            AddBorderPlanes(face);
        foreach (var face in faces)
            foreach (var (a, b) in face.Sides)
                AddEdge(a, b);

        MeshCorner At(int index)
        {
            var position = mesh.Vertices[mesh.Indices[index]].Position;
            return corners.TryGetValue(position, out var known) ? known : corners[position] = new MeshCorner { Position = position };
        }
    }

    /// <summary>Goes on until no more than so many triangles are left, and copies them. The next call may only ask for fewer.</summary>
    public Mesh Reduce(int triangles)
    {
        while (triangleCount > triangles && edges.TryDequeue(out var edge, out _))
            if (edge.IsCurrent)
                Collapse(edge.A, edge.B, edge.Place);
        return Copy();
    }

    private void AddFace(MeshCorner a, MeshCorner b, MeshCorner c, uint rgba)
    {
        var face = new MeshFace { A = a, B = b, C = c, Rgba = rgba };
        if (face.IsGone)
            return;
        faces.Add(face);
        var plane = new Quadric(face.Normal.Normalized(), a.Position, face.Normal.Length());
        foreach (var corner in (ReadOnlySpan<MeshCorner>)[a, b, c])
        {
            corner.Faces.Add(face);
            corner.Planes += plane;
        }
    }

    /// <summary>Where a face's colour ends, a plane that stands upright on the edge keeps it in place.</summary>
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

    private void AddEdge(MeshCorner a, MeshCorner b)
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

    private void Collapse(MeshCorner kept, MeshCorner lost, Vector3 position)
    {
        kept.Position = position;
        kept.Planes += lost.Planes;
        kept.Version++;
        lost.Version = -1;
        lost.Faces.RemoveAll(static f => f.IsGone);
        foreach (var face in lost.Faces)
        {
            if (face.Has(kept))
                triangleCount--;
            else
                kept.Faces.Add(face);
            face.Replace(lost, kept);
        }
        kept.Faces.RemoveAll(static f => f.IsGone);
        foreach (var face in kept.Faces)
            foreach (var (a, b) in face.Sides)
                if (a == kept || b == kept)
                    AddEdge(a, b);
    }

    /// <summary>What it costs that faces would look the other way if this corner moved: little for a stud, much for a shield.</summary>
    private static float FlipCost(MeshCorner moved, MeshCorner other, Vector3 position)
    {
        var (cost, before) = (0f, moved.Position);
        foreach (var face in moved.Faces)
        {
            if (face.IsGone || face.Has(other))
                continue;
            var across = face.Normal;
            moved.Position = position;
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
            if (face.IsGone)
                continue;
            var normal = face.Normal.Normalized();
            vertices.Add(new MeshVertex(face.A.Position, normal, Vector2.Zero, face.Rgba));
            vertices.Add(new MeshVertex(face.B.Position, normal, Vector2.Zero, face.Rgba));
            vertices.Add(new MeshVertex(face.C.Position, normal, Vector2.Zero, face.Rgba));
        }
        return new Mesh([.. vertices], [.. Enumerable.Range(0, vertices.Count)]);
    }

    private sealed class MeshCorner
    {
        public Vector3 Position { get; set; }

        /// <summary>The shape around the corner, as it was in the beginning.</summary>
        public Quadric Planes { get; set; }

        /// <summary>Counts them, so that edges measured before are known; below zero once it was drawn into another.</summary>
        public int Version { get; set; }

        public List<MeshFace> Faces { get; } = [];
    }

    private sealed class MeshFace
    {
        public required MeshCorner A { get; set; }

        public required MeshCorner B { get; set; }

        public required MeshCorner C { get; set; }

        public required uint Rgba { get; init; }

        public bool IsGone => A == B || B == C || C == A;

        /// <summary>Points out of the surface and is as long as the face is large.</summary>
        public Vector3 Normal => Vector3.Cross(B.Position - A.Position, C.Position - A.Position);

        public (MeshCorner From, MeshCorner To)[] Sides => [(A, B), (B, C), (C, A)];

        public bool Has(MeshCorner corner) => A == corner || B == corner || C == corner;

        public void Replace(MeshCorner lost, MeshCorner kept) =>
            (A, B, C) = (A == lost ? kept : A, B == lost ? kept : B, C == lost ? kept : C);
    }

    private readonly record struct CollapsibleEdge(MeshCorner A, MeshCorner B, int MovesOfA, int MovesOfB, Vector3 Place)
    {
        /// <summary>Neither end has moved since the edge was measured.</summary>
        public bool IsCurrent => A.Version == MovesOfA && B.Version == MovesOfB;
    }
}
