using System.Numerics;

namespace GameHost;

/// <summary>What the scripts are told of a node that the army has reached. Some fields are only theirs to fill.</summary>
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
