namespace GameHost;

/// <summary>The state of a node on the entered floor.</summary>
public sealed class CopyItemData
{
    public bool isDelete;

    /// <summary>Whether its gift has been taken.</summary>
    public bool isGot;

    public bool isOccupy;
    public bool isGotBuff;

    /// <summary>No duty or time trial has revealed the node yet. Only applies to nodes that are hidden until then.</summary>
    public bool isHideByDuty = true;

    /// <summary>Stars earned for beating its monster; 0 while it is unbeaten.</summary>
    public int nStar;

    public int nRemainCount;

    // Position and instance id that the server has assigned to a random node.
    public float rdmPosX;
    public float rdmPosY;
    public int rdmId;

    public BaseDnfRdmNodeCfgCS baseDnfRdmNodeCfg = null!;
}
