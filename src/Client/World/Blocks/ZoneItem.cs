using System.Numerics;

namespace GameHost;

/// <summary>What stands on a block: the content of its file.</summary>
public sealed class ZoneItem
{
    /// <summary>The block's column and row, for whoever reads the file.</summary>
    public int zoneX, zoneY;

    public List<PrefabItem> prefabs = [];
}

/// <summary>One thing on a block, placed in the world's measure.</summary>
public sealed class PrefabItem
{
    /// <summary>It was made, or could not be, since the block was last loaded.</summary>
    public bool bLoaded;

    public Vector3 position, rotate, scale;

    public string prefabPath = "", prefabName = "";

    /// <summary>It appears together with the block; the others follow, one in each frame.</summary>
    public bool bLoadNow;
}
