using System.Numerics;

namespace GameHost;

/// <summary>One node of a floor: a monster, an item, a building, a gate. Built by the scripts.</summary>
public sealed class BaseDnfRdmNodeCfgCS
{
    public int id;
    public string? beizhu;
    public int nodeTypeTemp;
    public int nodeId;
    public int groupId;

    /// <summary>The floor the node is on.</summary>
    public int copyId;

    public int monsters;
    public int itemid;
    public int showtype;
    public int triggerTemp;
    public string? name;

    // Position on the ground, x and z, as text.
    public string? posXs;
    public string? posYs;

    public float scale;
    public int rotate;
    public int isRandom;

    /// <summary>The node that comes before this one; 0 for none.</summary>
    public int preNodeId;

    public int killEnergy;
    public int killGift;
    public int nodeParam1;
    public int nodeParam2;
    public int nodeParam3;
    public int isBoss;
    public int refreshNode;
    public int maxRefreshTimes;
    public int startTime;
    public int endTime;

    // The node's figure and its two variants; "0" for none.
    public string? modelPath;
    public string? changeModelPath1;
    public string? changeModelPath2;

    public int modelType;
    public int isDestroy;
    public int speaktype;
    public string? nodeParams;
    public int initKillTimes;
    public int sweepNode;
    public int speakIndex;
    public int themeTaskTypeTemp;
    public string? halfBodyIcon;
    public int repeatOccupy;
    public int hideToAcceptDuty;
    public int resourceType;
    public string? effectPath;
    public string? fogEffect;
    public string? rewardEffect;
    public int deathType;
    public int startAction;
    public int haloHide;

    /// <summary>The duties that involve the node, separated by commas; "0" for none.</summary>
    public string? dutyId;

    /// <summary>What the node takes out of the navigation mesh: five numbers, separated by commas; "0" for none.</summary>
    public string? navmesh;

    // Worked out by Trans.
    public List<int> tdutyIds = [];
    public CopyNodeType nodeType;
    public TriggerType trigger;
    public ThemeTaskType themeTaskType;
    public Vector3 vecPostion;
    public Vector3 vecScale;
    public List<int> nPreNodeIds = [];
    public int isJail;
    public int jailNodeId;
    public List<float> navmeshParamList = [];

    /// <summary>The figure that is shown now.</summary>
    public string? showModel;

    public bool IsMonster => nodeType == CopyNodeType.Monster;

    /// <summary>Works out the fields that the stage reads; once, before the record is handed out.</summary>
    public void Trans()
    {
        vecScale = new Vector3(scale);
        vecPostion = new Vector3(RecordTextParser.Float(posXs ?? "0"), 0f, RecordTextParser.Float(posYs ?? "0"));
        if (preNodeId != 0)
            nPreNodeIds.Add(preNodeId);
        tdutyIds.AddRange(ListTextParser.Ints(dutyId));
        navmeshParamList.AddRange(ListTextParser.Floats(navmesh));
        if (nodeParam1 == 1)
            (isJail, jailNodeId) = (1, nodeParam2);
        nodeType = (CopyNodeType)nodeTypeTemp;
        trigger = (TriggerType)triggerTemp;
        themeTaskType = (ThemeTaskType)themeTaskTypeTemp;
    }

    /// <summary>Shows the figure (0) or one of its variants (1, 2).</summary>
    public void UpdateShowModel(int saigao) => showModel = saigao switch
    {
        0 => modelPath,
        1 => changeModelPath1,
        2 => changeModelPath2,
        _ => showModel,
    };
}
