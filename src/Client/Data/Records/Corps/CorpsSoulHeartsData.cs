namespace GameHost;

/// <summary>A soul heart: an item with up to five extra attributes that can be rerolled. A corps has up to six.</summary>
public sealed class CorpsSoulHeartsData
{
    [SourceKey("id")] public int SoulHeartId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("baseId")] public int BaseId;
    [SourceKey("corpsId")] public int CorpsId;
    [SourceKey("type")] public int type;
    [SourceKey("lv")] public int Lv;
    [SourceKey("exp")] public int exp;

    [SourceKey("extAttr1")] public int extAttr1;
    [SourceKey("extValue1")] public int extValue1;
    [SourceKey("maxValue1")] public int maxValue1;
    [SourceKey("extAttr2")] public int extAttr2;
    [SourceKey("extValue2")] public int extValue2;
    [SourceKey("maxValue2")] public int maxValue2;
    [SourceKey("extAttr3")] public int extAttr3;
    [SourceKey("extValue3")] public int extValue3;
    [SourceKey("maxValue3")] public int maxValue3;
    [SourceKey("extAttr4")] public int extAttr4;
    [SourceKey("extValue4")] public int extValue4;
    [SourceKey("maxValue4")] public int maxValue4;
    [SourceKey("extAttr5")] public int extAttr5;
    [SourceKey("extValue5")] public int extValue5;
    [SourceKey("maxValue5")] public int maxValue5;

    [SourceKey("lockInfoList", Element = 0)] public int extlock1;
    [SourceKey("lockInfoList", Element = 1)] public int extlock2;
    [SourceKey("lockInfoList", Element = 2)] public int extlock3;
    [SourceKey("lockInfoList", Element = 3)] public int extlock4;
    [SourceKey("lockInfoList", Element = 4)] public int extlock5;

    // Result of a reroll that the player has not accepted yet: attribute, value and maximum of each slot.
    [SourceKey("washDataList", Element = 0)] public int newExtAttr1;
    [SourceKey("washDataList", Element = 1)] public int newExtValue1;
    [SourceKey("washDataList", Element = 2)] public int newMaxValue1;
    [SourceKey("washDataList", Element = 3)] public int newExtAttr2;
    [SourceKey("washDataList", Element = 4)] public int newExtValue2;
    [SourceKey("washDataList", Element = 5)] public int newMaxValue2;
    [SourceKey("washDataList", Element = 6)] public int newExtAttr3;
    [SourceKey("washDataList", Element = 7)] public int newExtValue3;
    [SourceKey("washDataList", Element = 8)] public int newMaxValue3;
    [SourceKey("washDataList", Element = 9)] public int newExtAttr4;
    [SourceKey("washDataList", Element = 10)] public int newExtValue4;
    [SourceKey("washDataList", Element = 11)] public int newMaxValue4;
    [SourceKey("washDataList", Element = 12)] public int newExtAttr5;
    [SourceKey("washDataList", Element = 13)] public int newExtValue5;
    [SourceKey("washDataList", Element = 14)] public int newMaxValue5;

    public int newExtlock1;
    public int newExtlock2;
    public int newExtlock3;
    public int newExtlock4;
    public int newExtlock5;

    /// <summary>
    /// Unlocks all attributes that the server has rerolled for this item and that the player has not accepted yet. Must be called when the
    /// result of a new reroll arrives.
    /// </summary>
    public void ClearNewLocks() =>
        newExtlock1 = newExtlock2 = newExtlock3 = newExtlock4 = newExtlock5 = 0;
}
