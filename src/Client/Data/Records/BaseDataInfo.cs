namespace GameHost;

/// <summary>Configuration of an item.</summary>
public sealed class BaseDataInfo
{
    [RecordFieldKey("id", Required = true)] public int nDefId;
    [RecordFieldKey("type", Required = true)] public int nType;
    public int nSubType;
    public string sName = "";
    public string sDes = "";
    [RecordFieldKey("qualityLv", Required = true)] public int nQuality;
    [RecordFieldKey("isGroup", Required = true)] public int nIsGroup;
    [RecordFieldKey("sellPrice", Required = true)] public int nSellPrice;
    [RecordFieldKey("canUse", Required = true)] public int nCanUse;

    /// <summary>Used automatically as soon as the player receives it.</summary>
    [RecordFieldKey("autoUse", Required = true)] public int nAutoUse;

    /// <summary>Minimum player level to use the item.</summary>
    [RecordFieldKey("usedNeedLevel", Required = true)] public int nNeedLevel;

    /// <summary>Effect values by effect type, without effects whose type or value is 0.</summary>
    public Dictionary<int, int> dicEffect = [];

    [RecordFieldKey("sIcon", Required = true)] public string? sIcon;
    [RecordFieldKey("bIcon", Required = true)] public string? bIcon;
    [RecordFieldKey("gIcon", Required = true)] public string? sModel;

    /// <summary>Window that shows more about the item.</summary>
    [RecordFieldKey("jump", Required = true)] public string? sJumpWnd;

    /// <summary>Where the player can get the item.</summary>
    [RecordFieldKey("source", Required = true)] public string? sSource;

    [RecordFieldKey("securityResources", Required = true)] public int nSafetyItemId;

    /// <summary>Empty or "0" if the item has no model.</summary>
    [RecordFieldKey("modelPath", Required = true)] public string? modelPath;
}
