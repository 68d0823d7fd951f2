namespace GameHost;

/// <summary>Configuration of a dungeon floor.</summary>
public sealed class BaseDnfConfig
{
    [SourceKey("id")] public int nId;
    [SourceKey("type")] public int type;
    [SourceKey("name")] public string? name;
    [SourceKey("des")] public string? des;
    [SourceKey("initPosX")] public int initPosX;
    [SourceKey("initPosY")] public int initPosY;
    [SourceKey("prelevel")] public int prelevel;
    [SourceKey("preOrdLevel")] public int preOrdLevel;
    [SourceKey("rolelvneed")] public int rolelvneed;
    [SourceKey("preCondition")] public int preCondition;
    [SourceKey("passReward")] public int passReward;
    [SourceKey("sweepitem")] public int sweepitem;
    [SourceKey("monsterTriggerCount")] public int monsterTriggerCount;
    [SourceKey("buildingTriggerCount")] public int buildingTriggerCount;
    [SourceKey("itemTriggerCount")] public int itemTriggerCount;
    [SourceKey("monsterRdmInitCount")] public int monsterRdmInitCount;
    [SourceKey("monsterRdmMaxCount")] public int monsterRdmMaxCount;
    [SourceKey("buildingInitCount")] public int buildingInitCount;
    [SourceKey("buildingRdmMaxCount")] public int buildingRdmMaxCount;
    [SourceKey("itemRdmInitCount")] public int itemRdmInitCount;
    [SourceKey("itemRdmMaxCount")] public int itemRdmMaxCount;
    public int leader;
    [SourceKey("boss")] public int boss;
    [SourceKey("miniMapUrl")] public string? miniMapUrl;
    [SourceKey("correct_x")] public int correct_x;
    [SourceKey("correct_y")] public int correct_y;
    [SourceKey("multiple")] public int multiple;
    [SourceKey("mustPick")] public string? mustPick;
    [SourceKey("CGPath")] public string? CGPath;
    [SourceKey("CGTime")] public int CGTime;
    [SourceKey("changeScene")] public int changeScene;
    [SourceKey("buff")] public string? buff;

    /// <summary>Number of the floor's map file.</summary>
    [SourceKey("copyMap")] public int copyMap;
}
