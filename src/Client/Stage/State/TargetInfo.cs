namespace GameHost;

/// <summary>Where the army is going on another floor.</summary>
public sealed class TargetInfo
{
    /// <summary>The id of the node there.</summary>
    public string objName = "";

    public int x;
    public int z;
    public int floor;
}
