using System.Numerics;

namespace Engine;

/// <summary>Draws a terrain tile. The object's position is the tile's lower left corner.</summary>
public sealed class Terrain : MeshRenderer
{
    private (TerrainData? Top, TerrainData? Right, TerrainData? TopRight) neighbours;

    public Terrain() => CastsShadow = false;

    public TerrainData? Data
    {
        get;
        set
        {
            field = value;
            Show(value is null ? null : MakeMesh(value));
        }
    }

    /// <summary>Creates an object with the terrain and its collider.</summary>
    public static SceneObject Create(TerrainData data)
    {
        var made = new SceneObject("Terrain");
        made.Add(new Terrain { Data = data });
        made.Add(new TerrainCollider { Data = data });
        return made;
    }

    /// <summary>
    /// Closes the gaps between this tile and its neighbours, which may be null: its upper and right borders take on the heights of the
    /// neighbours' adjacent borders. Must be called on every tile. Where four tiles meet, the height of the upper right one counts.
    /// </summary>
    public void SetNeighbours(Terrain? top, Terrain? right, Terrain? topRight)
    {
        var now = (top?.Data, right?.Data, topRight?.Data);
        if (now == neighbours || Data is not { } data)
            return;
        var borders = Borders(data);
        neighbours = now;
        if (!borders.SequenceEqual(Borders(data)))
            Show(MakeMesh(data));
    }

    protected internal override void OnDestroyed() => Show(null);

    /// <summary>
    /// Replaces the mesh and marks the old one as destroyed, so that the window can free it at once: a streamed world creates many.
    /// </summary>
    private void Show(Mesh? mesh)
    {
        Mesh?.IsDestroyed = true;
        Mesh = mesh;
    }

    private Vector3[] Borders(TerrainData data)
    {
        var last = data.GridWidth - 1;
        return [.. Enumerable.Range(0, data.GridWidth).SelectMany(i => new[] { Corner(data, i, last), Corner(data, last, i) })];
    }

    /// <summary>
    /// Returns a vertex of the terrain's grid. On the upper and right borders it has the height of the neighbouring tile, if there is one.
    /// </summary>
    private Vector3 Corner(TerrainData data, int column, int row)
    {
        var last = data.GridWidth - 1;
        var (x, z) = (data.Size.X * column / last, data.Size.Z * row / last);
        var beyond = column == last && row == last ? neighbours.TopRight?.HeightAt(0f, 0f) : null;
        beyond ??= column == last ? neighbours.Right?.HeightAt(0f, z) : null;
        beyond ??= row == last ? neighbours.Top?.HeightAt(x, 0f) : null;
        return new Vector3(x, beyond ?? data.HeightAt(x, z), z);
    }

    private Mesh MakeMesh(TerrainData data)
    {
        var squares = data.GridWidth - 1;
        // A list would have to be copied, and such large allocations cause frequent garbage collections.
        var (vertices, count) = (new MeshVertex[squares * squares * 6], 0);
        for (var square = 0; square < squares * squares; square++)
        {
            var (row, column) = Math.DivRem(square, squares);
            var (near, far) = (Corner(data, column, row), Corner(data, column + 1, row + 1));
            AddFace(near, Corner(data, column, row + 1), far);
            AddFace(near, far, Corner(data, column + 1, row));
        }
        return new Mesh(vertices, [.. Enumerable.Range(0, vertices.Length)]) { Name = data.Name };

        void AddFace(Vector3 a, Vector3 b, Vector3 c)
        {
            var normal = Vector3.Cross(b - a, c - a).Normalized();
            var rgba = data.FaceColors.Length > 0 ? data.FaceColors[count / 3] : uint.MaxValue;
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
                vertices[count++] = new MeshVertex(corner, normal, corner.ToGround() / data.Size.ToGround(), rgba);
        }
    }
}
