namespace GameHost;

/// <summary>An item with up to five extra attributes, which can be rolled anew; a corps carries up to six.</summary>
public sealed class CorpsSoulHeartsData
{
    [Key("id")] public int SoulHeartId;
    [Key("ownerId")] public int OwnerId;
    [Key("baseId")] public int BaseId;
    [Key("corpsId")] public int CorpsId;
    [Key("type")] public int type;
    [Key("lv")] public int Lv;
    [Key("exp")] public int exp;

    [Key("extAttr1")] public int extAttr1;
    [Key("extValue1")] public int extValue1;
    [Key("maxValue1")] public int maxValue1;
    [Key("extAttr2")] public int extAttr2;
    [Key("extValue2")] public int extValue2;
    [Key("maxValue2")] public int maxValue2;
    [Key("extAttr3")] public int extAttr3;
    [Key("extValue3")] public int extValue3;
    [Key("maxValue3")] public int maxValue3;
    [Key("extAttr4")] public int extAttr4;
    [Key("extValue4")] public int extValue4;
    [Key("maxValue4")] public int maxValue4;
    [Key("extAttr5")] public int extAttr5;
    [Key("extValue5")] public int extValue5;
    [Key("maxValue5")] public int maxValue5;

    [Key("lockInfoList", Element = 0)] public int extlock1;
    [Key("lockInfoList", Element = 1)] public int extlock2;
    [Key("lockInfoList", Element = 2)] public int extlock3;
    [Key("lockInfoList", Element = 3)] public int extlock4;
    [Key("lockInfoList", Element = 4)] public int extlock5;

    // The result of a roll that the player has not taken yet: attribute, value and maximum, slot by slot.
    [Key("washDataList", Element = 0)] public int newExtAttr1;
    [Key("washDataList", Element = 1)] public int newExtValue1;
    [Key("washDataList", Element = 2)] public int newMaxValue1;
    [Key("washDataList", Element = 3)] public int newExtAttr2;
    [Key("washDataList", Element = 4)] public int newExtValue2;
    [Key("washDataList", Element = 5)] public int newMaxValue2;
    [Key("washDataList", Element = 6)] public int newExtAttr3;
    [Key("washDataList", Element = 7)] public int newExtValue3;
    [Key("washDataList", Element = 8)] public int newMaxValue3;
    [Key("washDataList", Element = 9)] public int newExtAttr4;
    [Key("washDataList", Element = 10)] public int newExtValue4;
    [Key("washDataList", Element = 11)] public int newMaxValue4;
    [Key("washDataList", Element = 12)] public int newExtAttr5;
    [Key("washDataList", Element = 13)] public int newExtValue5;
    [Key("washDataList", Element = 14)] public int newMaxValue5;

    public int newExtlock1;
    public int newExtlock2;
    public int newExtlock3;
    public int newExtlock4;
    public int newExtlock5;

    /// <summary>A new roll arrives unlocked.</summary>
    public void ClearNewLocks() =>
        newExtlock1 = newExtlock2 = newExtlock3 = newExtlock4 = newExtlock5 = 0;
}
