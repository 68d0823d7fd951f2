using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>
/// Makes coarser copies of a mesh for the distance. Again and again it draws together the two corners whose loss changes the shape
/// least; edges where two colours meet count as shape. Faces keep their colours.
/// </summary>
internal sealed class Simplifier
{
    private const float BorderWeight = 3f;

    private readonly List<Face> faces = [];
    private readonly PriorityQueue<Edge, float> edges = new();
    private int alive;

    public Simplifier(Mesh mesh)
    {
        var corners = new Dictionary<Vector3, Corner>();
        for (var i = 0; i < mesh.Indices.Length; i += 3)
            AddFace(At(i), At(i + 1), At(i + 2), mesh.Vertices[mesh.Indices[i]].Rgba);
        alive = faces.Count;
        foreach (var face in faces)
            HoldBorders(face);
        foreach (var face in faces)
            foreach (var (a, b) in face.Sides)
                AddEdge(a, b);

        Corner At(int index)
        {
            var position = mesh.Vertices[mesh.Indices[index]].Position;
            return corners.TryGetValue(position, out var known) ? known : corners[position] = new Corner { Position = position };
        }
    }

    /// <summary>Goes on until no more than so many triangles are left, and copies them. The next call may only ask for fewer.</summary>
    public Mesh Reduce(int triangles)
    {
        while (alive > triangles && edges.TryDequeue(out var edge, out _))
            if (edge.Holds)
                Join(edge.A, edge.B, edge.Place);
        return Copy();
    }

    private void AddFace(Corner a, Corner b, Corner c, uint rgba)
    {
        var face = new Face { A = a, B = b, C = c, Rgba = rgba };
        if (face.IsGone)
            return;
        faces.Add(face);
        var plane = new Quadric(face.Across.Normalized(), a.Position, face.Across.Length());
        foreach (var corner in (ReadOnlySpan<Corner>)[a, b, c])
        {
            corner.Faces.Add(face);
            corner.Planes += plane;
        }
    }

    /// <summary>Where a face's colour ends, a plane that stands upright on the edge keeps it in place.</summary>
    private static void HoldBorders(Face face)
    {
        foreach (var (from, to) in face.Sides)
        {
            if (from.Faces.Exists(f => f != face && f.Rgba == face.Rgba && f.Has(to)))
                continue;
            var along = to.Position - from.Position;
            var plane = new Quadric(Vector3.Cross(along, face.Across).Normalized(), from.Position, BorderWeight * along.LengthSquared());
            from.Planes += plane;
            to.Planes += plane;
        }
    }

    private void AddEdge(Corner a, Corner b)
    {
        var planes = a.Planes + b.Planes;
        var (best, least) = (a.Position, float.MaxValue);
        for (var share = 0f; share <= 1f; share += 0.5f)
        {
            var place = Vector3.Lerp(a.Position, b.Position, share);
            var loss = planes.At(place) + TurnedOver(a, b, place) + TurnedOver(b, a, place);
            if (loss < least)
                (best, least) = (place, loss);
        }
        edges.Enqueue(new Edge(a, b, a.Moves, b.Moves, best), least);
    }

    private void Join(Corner kept, Corner lost, Vector3 place)
    {
        kept.Position = place;
        kept.Planes += lost.Planes;
        kept.Moves++;
        lost.Moves = -1;
        lost.Faces.RemoveAll(static f => f.IsGone);
        foreach (var face in lost.Faces)
        {
            if (face.Has(kept))
                alive--;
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
    private static float TurnedOver(Corner moved, Corner other, Vector3 place)
    {
        var (cost, before) = (0f, moved.Position);
        foreach (var face in moved.Faces)
        {
            if (face.IsGone || face.Has(other))
                continue;
            var across = face.Across;
            moved.Position = place;
            if (Vector3.Dot(across, face.Across) < 0f)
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
            var normal = face.Across.Normalized();
            vertices.Add(new MeshVertex(face.A.Position, normal, Vector2.Zero, face.Rgba));
            vertices.Add(new MeshVertex(face.B.Position, normal, Vector2.Zero, face.Rgba));
            vertices.Add(new MeshVertex(face.C.Position, normal, Vector2.Zero, face.Rgba));
        }
        return new Mesh([.. vertices], [.. Enumerable.Range(0, vertices.Count)]);
    }

    private sealed class Corner
    {
        public Vector3 Position { get; set; }

        /// <summary>The shape around the corner, as it was in the beginning.</summary>
        public Quadric Planes { get; set; }

        /// <summary>Counts them, so that edges measured before are known; below zero once it was drawn into another.</summary>
        public int Moves { get; set; }

        public List<Face> Faces { get; } = [];
    }

    private sealed class Face
    {
        public required Corner A { get; set; }

        public required Corner B { get; set; }

        public required Corner C { get; set; }

        public required uint Rgba { get; init; }

        public bool IsGone => A == B || B == C || C == A;

        /// <summary>Points out of the surface and is as long as the face is large.</summary>
        public Vector3 Across => Vector3.Cross(B.Position - A.Position, C.Position - A.Position);

        public (Corner From, Corner To)[] Sides => [(A, B), (B, C), (C, A)];

        public bool Has(Corner corner) => A == corner || B == corner || C == corner;

        public void Replace(Corner lost, Corner kept) =>
            (A, B, C) = (A == lost ? kept : A, B == lost ? kept : B, C == lost ? kept : C);
    }

    private readonly record struct Edge(Corner A, Corner B, int MovesOfA, int MovesOfB, Vector3 Place)
    {
        /// <summary>Neither end has moved since the edge was measured.</summary>
        public bool Holds => A.Moves == MovesOfA && B.Moves == MovesOfB;
    }
}
