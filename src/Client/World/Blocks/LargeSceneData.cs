using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>How the world is cut into blocks: the content of its layout file.</summary>
public sealed class LargeSceneData
{
    /// <summary>The south-western corner of the first block; every terrain stands at this height.</summary>
    public Vector3 position;

    public BlockCount size = new();

    /// <summary>A block's width along x and its depth along z.</summary>
    public Vector2 cellSize;

    /// <summary>For terrains with pictures on them. Ours have coloured faces, which look the same from any distance.</summary>
    public float basemapDistance;

    /// <inheritdoc cref="basemapDistance"/>
    public int materialType;

    public int layer;

    /// <summary>A point (x, z) given in blocks from the first corner.</summary>
    internal Vector2 ToWorld(float column, float row) => position.ToGround() + cellSize * new Vector2(column, row);

    /// <summary>Columns along x, and rows along z.</summary>
    public sealed class BlockCount
    {
        public int x, y;
    }
}
