namespace GameHost;

/// <summary>The cut-scene of a map. Filled by scripts.</summary>
public sealed class BattleCGData
{
    public int mapID;
    public string? CGPrefabPath;
    public string? CGPrefab;
}
