using System.Numerics;

namespace GameHost;

/// <summary>The objects on a block, as read from the block's file.</summary>
public sealed class ZoneItem
{
    /// <summary>Column and row of the block. Only informative: the file's name decides.</summary>
    public int zoneX, zoneY;

    public List<PrefabItem> prefabs = [];
}

/// <summary>An object on a block. Its position, rotation and scale are those in the world.</summary>
public sealed class PrefabItem
{
    /// <summary>Whether the object was created, or failed to be, since the block was last loaded.</summary>
    public bool bLoaded;

    public Vector3 position, rotate, scale;

    public string prefabPath = "", prefabName = "";

    /// <summary>Whether the object appears together with the block. The others follow, one per frame.</summary>
    public bool bLoadNow;
}
