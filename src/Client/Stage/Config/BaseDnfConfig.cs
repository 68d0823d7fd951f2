namespace GameHost;

/// <summary>One floor of a stage.</summary>
public sealed class BaseDnfConfig
{
    [Key("id")] public int nId;
    [Key("type")] public int type;
    [Key("name")] public string? name;
    [Key("des")] public string? des;
    [Key("initPosX")] public int initPosX;
    [Key("initPosY")] public int initPosY;
    [Key("prelevel")] public int prelevel;
    [Key("preOrdLevel")] public int preOrdLevel;
    [Key("rolelvneed")] public int rolelvneed;
    [Key("preCondition")] public int preCondition;
    [Key("passReward")] public int passReward;
    [Key("sweepitem")] public int sweepitem;
    [Key("monsterTriggerCount")] public int monsterTriggerCount;
    [Key("buildingTriggerCount")] public int buildingTriggerCount;
    [Key("itemTriggerCount")] public int itemTriggerCount;
    [Key("monsterRdmInitCount")] public int monsterRdmInitCount;
    [Key("monsterRdmMaxCount")] public int monsterRdmMaxCount;
    [Key("buildingInitCount")] public int buildingInitCount;
    [Key("buildingRdmMaxCount")] public int buildingRdmMaxCount;
    [Key("itemRdmInitCount")] public int itemRdmInitCount;
    [Key("itemRdmMaxCount")] public int itemRdmMaxCount;
    public int leader;
    [Key("boss")] public int boss;
    [Key("miniMapUrl")] public string? miniMapUrl;
    [Key("correct_x")] public int correct_x;
    [Key("correct_y")] public int correct_y;
    [Key("multiple")] public int multiple;
    [Key("mustPick")] public string? mustPick;
    [Key("CGPath")] public string? CGPath;
    [Key("CGTime")] public int CGTime;
    [Key("changeScene")] public int changeScene;
    [Key("buff")] public string? buff;

    /// <summary>The floor's map file.</summary>
    [Key("copyMap")] public int copyMap;
}
