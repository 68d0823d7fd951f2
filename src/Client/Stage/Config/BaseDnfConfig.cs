/*
 * Holds the settings of one dungeon floor as plain public fields, without logic or checks of its
 * own. RecordFieldKey pairs a field with its key in the configuration record, so a field can be
 * renamed as long as the key in its attribute stays the same.
 */
namespace GameHost;

/// <summary>Configuration of a dungeon floor.</summary>
public sealed class BaseDnfConfig
{
    /// <summary>
    /// The key differs from the field's name here, so the two must not be taken as interchangeable.
    /// </summary>
    [RecordFieldKey("id")] public int nId;
    [RecordFieldKey("type")] public int type;
    [RecordFieldKey("name")] public string? name;
    [RecordFieldKey("des")] public string? des;
    [RecordFieldKey("initPosX")] public int initPosX;
    [RecordFieldKey("initPosY")] public int initPosY;
    /// <summary>
    /// A number that nothing fills in stays 0, so a missing value looks the same as a stored 0.
    /// </summary>
    [RecordFieldKey("prelevel")] public int prelevel;
    [RecordFieldKey("preOrdLevel")] public int preOrdLevel;
    [RecordFieldKey("rolelvneed")] public int rolelvneed;
    [RecordFieldKey("preCondition")] public int preCondition;
    [RecordFieldKey("passReward")] public int passReward;
    [RecordFieldKey("sweepitem")] public int sweepitem;
    [RecordFieldKey("monsterTriggerCount")] public int monsterTriggerCount;
    [RecordFieldKey("buildingTriggerCount")] public int buildingTriggerCount;
    [RecordFieldKey("itemTriggerCount")] public int itemTriggerCount;
    [RecordFieldKey("monsterRdmInitCount")] public int monsterRdmInitCount;
    [RecordFieldKey("monsterRdmMaxCount")] public int monsterRdmMaxCount;
    [RecordFieldKey("buildingInitCount")] public int buildingInitCount;
    [RecordFieldKey("buildingRdmMaxCount")] public int buildingRdmMaxCount;
    [RecordFieldKey("itemRdmInitCount")] public int itemRdmInitCount;
    [RecordFieldKey("itemRdmMaxCount")] public int itemRdmMaxCount;
    /// <summary>
    /// Has no key, unlike its neighbours, so no record entry is tied to it and it stays 0 unless
    /// other code assigns it.
    /// </summary>
    public int leader;
    [RecordFieldKey("boss")] public int boss;
    [RecordFieldKey("miniMapUrl")] public string? miniMapUrl;
    [RecordFieldKey("correct_x")] public int correct_x;
    [RecordFieldKey("correct_y")] public int correct_y;
    [RecordFieldKey("multiple")] public int multiple;
    /// <summary>
    /// Text fields stay null when nothing fills them in, so readers have to allow for null.
    /// </summary>
    [RecordFieldKey("mustPick")] public string? mustPick;
    [RecordFieldKey("CGPath")] public string? CGPath;
    [RecordFieldKey("CGTime")] public int CGTime;
    [RecordFieldKey("changeScene")] public int changeScene;
    [RecordFieldKey("buff")] public string? buff;

    /// <summary>Number of the floor's map file.</summary>
    [RecordFieldKey("copyMap")] public int copyMap;
}
