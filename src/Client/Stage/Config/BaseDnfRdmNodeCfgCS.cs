using System.Numerics;

namespace GameHost;

/// <summary>Configuration of a node on a floor: a monster, item, building or gate. Built by the scripts.</summary>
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

    // Position on the ground (x and z) as text.
    public string? posXs;
    public string? posYs;

    public float scale;
    public int rotate;
    public int isRandom;

    /// <summary>The prerequisite node; 0 for none.</summary>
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

    // Template paths of the node's model and its two variants; "0" for none.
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

    /// <summary>Ids of the duties that involve the node, separated by commas; "0" for none.</summary>
    public string? dutyId;

    /// <summary>
    /// The obstacle that the node cuts out of the navigation mesh: radius, height and centre x, y, z, separated by commas; "0" for none.
    /// </summary>
    public string? navmesh;

    // Derived by Trans.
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

    /// <summary>Template path of the model that is shown now.</summary>
    public string? showModel;

    public bool IsMonster => nodeType == CopyNodeType.Monster;

    /// <summary>Computes the derived fields. Call it exactly once, before the record is used.</summary>
    public void Trans()
    {
        vecScale = new Vector3(scale);
        vecPostion = new Vector3(FieldValueParser.Float(posXs ?? "0"), 0f, FieldValueParser.Float(posYs ?? "0"));
        if (preNodeId != 0)
            nPreNodeIds.Add(preNodeId);
        tdutyIds.AddRange(CommaSeparatedListParser.Ints(dutyId));
        navmeshParamList.AddRange(CommaSeparatedListParser.Floats(navmesh));
        if (nodeParam1 == 1)
            (isJail, jailNodeId) = (1, nodeParam2);
        nodeType = (CopyNodeType)nodeTypeTemp;
        trigger = (TriggerType)triggerTemp;
        themeTaskType = (ThemeTaskType)themeTaskTypeTemp;
    }

    /// <summary>Selects the model to show: 0 for the base model, 1 or 2 for a variant.</summary>
    public void UpdateShowModel(int saigao) => showModel = saigao switch
    {
        0 => modelPath,
        1 => changeModelPath1,
        2 => changeModelPath2,
        _ => showModel,
    };
}
