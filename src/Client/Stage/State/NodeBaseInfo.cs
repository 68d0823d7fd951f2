using System.Numerics;

namespace GameHost;

/// <summary>Describes a node that the army has reached, for the scripts. Some fields are only set by scripts.</summary>
public sealed class NodeBaseInfo
{
    public int nCopyId;
    public int nNodeId;
    public CopyNodeType nType;
    public TriggerType nTrigger;
    public int nShowType;
    public string? CopyNodeName;
    public double Posx;
    public double Posz;
    public int Remainder;
    public int isDestroy;
    public Vector3 vecPostion;
    public int IsRandom;
    public int RandomId;
    public int PreNodeId;
    public int[] PreNodeIds = [];
    public bool IsGotGift;
    public bool IsGotBuff;
    public bool IsOccupy;
    public int nMonsterGroupId;
    public int itemid;
    public bool isMonsterKilled;
    public int SpeakType;
    public int nRemainCount;
}
