namespace GameHost;

/// <summary>How things stand with one node of the entered floor.</summary>
public sealed class CopyItemData
{
    public bool isDelete;

    /// <summary>Its gift is taken.</summary>
    public bool isGot;

    public bool isOccupy;
    public bool isGotBuff;

    /// <summary>No duty or timed run has shown it yet; counts only for nodes that wait for one.</summary>
    public bool isHideByDuty = true;

    /// <summary>The stars with which its monster was beaten; 0 while it is not.</summary>
    public int nStar;

    public int nRemainCount;

    // Where the server has put a random node, and its number for it.
    public float rdmPosX;
    public float rdmPosY;
    public int rdmId;

    public BaseDnfRdmNodeCfgCS baseDnfRdmNodeCfg = null!;
}
