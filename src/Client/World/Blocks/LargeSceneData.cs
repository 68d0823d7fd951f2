using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>How the world is divided into blocks, as read from its layout file.</summary>
public sealed class LargeSceneData
{
    /// <summary>South-western corner of the first block. All terrains are at this height.</summary>
    public Vector3 position;

    public WorldMapSizeInBlocks size = new();

    /// <summary>Size of a block along x and z.</summary>
    public Vector2 cellSize;

    /// <summary>Not used: only textured terrains need it, and these have coloured faces.</summary>
    public float basemapDistance;

    /// <inheritdoc cref="basemapDistance"/>
    public int materialType;

    public int layer;

    /// <summary>Converts a position in the grid of blocks, in columns and rows, to a point (x, z) in the world.</summary>
    internal Vector2 ToWorld(float column, float row) => position.ToGround() + cellSize * new Vector2(column, row);

    /// <summary>The number of columns along x and of rows along z.</summary>
    public sealed class WorldMapSizeInBlocks
    {
        public int x, y;
    }
}
