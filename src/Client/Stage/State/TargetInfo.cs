namespace GameHost;

/// <summary>The army's destination on another floor.</summary>
public sealed class TargetInfo
{
    /// <summary>The destination node's id.</summary>
    public string objName = "";

    public int x;
    public int z;
    public int floor;
}
