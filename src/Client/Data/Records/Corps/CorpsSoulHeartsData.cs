namespace GameHost;

/// <summary>A soul heart: an item with up to five extra attributes that can be rerolled. A corps has up to six.</summary>
public sealed class CorpsSoulHeartsData
{
    [RecordFieldKey("id")] public int SoulHeartId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("baseId")] public int BaseId;
    [RecordFieldKey("corpsId")] public int CorpsId;
    [RecordFieldKey("type")] public int type;
    [RecordFieldKey("lv")] public int Lv;
    [RecordFieldKey("exp")] public int exp;

    [RecordFieldKey("extAttr1")] public int extAttr1;
    [RecordFieldKey("extValue1")] public int extValue1;
    [RecordFieldKey("maxValue1")] public int maxValue1;
    [RecordFieldKey("extAttr2")] public int extAttr2;
    [RecordFieldKey("extValue2")] public int extValue2;
    [RecordFieldKey("maxValue2")] public int maxValue2;
    [RecordFieldKey("extAttr3")] public int extAttr3;
    [RecordFieldKey("extValue3")] public int extValue3;
    [RecordFieldKey("maxValue3")] public int maxValue3;
    [RecordFieldKey("extAttr4")] public int extAttr4;
    [RecordFieldKey("extValue4")] public int extValue4;
    [RecordFieldKey("maxValue4")] public int maxValue4;
    [RecordFieldKey("extAttr5")] public int extAttr5;
    [RecordFieldKey("extValue5")] public int extValue5;
    [RecordFieldKey("maxValue5")] public int maxValue5;

    [RecordFieldKey("lockInfoList", Element = 0)] public int extlock1;
    [RecordFieldKey("lockInfoList", Element = 1)] public int extlock2;
    [RecordFieldKey("lockInfoList", Element = 2)] public int extlock3;
    [RecordFieldKey("lockInfoList", Element = 3)] public int extlock4;
    [RecordFieldKey("lockInfoList", Element = 4)] public int extlock5;

    // Result of a reroll that the player has not accepted yet: attribute, value and maximum of each slot.
    [RecordFieldKey("washDataList", Element = 0)] public int newExtAttr1;
    [RecordFieldKey("washDataList", Element = 1)] public int newExtValue1;
    [RecordFieldKey("washDataList", Element = 2)] public int newMaxValue1;
    [RecordFieldKey("washDataList", Element = 3)] public int newExtAttr2;
    [RecordFieldKey("washDataList", Element = 4)] public int newExtValue2;
    [RecordFieldKey("washDataList", Element = 5)] public int newMaxValue2;
    [RecordFieldKey("washDataList", Element = 6)] public int newExtAttr3;
    [RecordFieldKey("washDataList", Element = 7)] public int newExtValue3;
    [RecordFieldKey("washDataList", Element = 8)] public int newMaxValue3;
    [RecordFieldKey("washDataList", Element = 9)] public int newExtAttr4;
    [RecordFieldKey("washDataList", Element = 10)] public int newExtValue4;
    [RecordFieldKey("washDataList", Element = 11)] public int newMaxValue4;
    [RecordFieldKey("washDataList", Element = 12)] public int newExtAttr5;
    [RecordFieldKey("washDataList", Element = 13)] public int newExtValue5;
    [RecordFieldKey("washDataList", Element = 14)] public int newMaxValue5;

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
