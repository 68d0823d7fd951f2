namespace GameHost;

/// <summary>Configuration of an item.</summary>
public sealed class BaseDataInfo
{
    [SourceKey("id", Required = true)] public int nDefId;
    [SourceKey("type", Required = true)] public int nType;
    public int nSubType;
    public string sName = "";
    public string sDes = "";
    [SourceKey("qualityLv", Required = true)] public int nQuality;
    [SourceKey("isGroup", Required = true)] public int nIsGroup;
    [SourceKey("sellPrice", Required = true)] public int nSellPrice;
    [SourceKey("canUse", Required = true)] public int nCanUse;

    /// <summary>Used automatically as soon as the player receives it.</summary>
    [SourceKey("autoUse", Required = true)] public int nAutoUse;

    /// <summary>Minimum player level to use the item.</summary>
    [SourceKey("usedNeedLevel", Required = true)] public int nNeedLevel;

    /// <summary>Effect values by effect type, without effects whose type or value is 0.</summary>
    public Dictionary<int, int> dicEffect = [];

    [SourceKey("sIcon", Required = true)] public string? sIcon;
    [SourceKey("bIcon", Required = true)] public string? bIcon;
    [SourceKey("gIcon", Required = true)] public string? sModel;

    /// <summary>Window that shows more about the item.</summary>
    [SourceKey("jump", Required = true)] public string? sJumpWnd;

    /// <summary>Where the player can get the item.</summary>
    [SourceKey("source", Required = true)] public string? sSource;

    [SourceKey("securityResources", Required = true)] public int nSafetyItemId;

    /// <summary>Empty or "0" if the item has no model.</summary>
    [SourceKey("modelPath", Required = true)] public string? modelPath;
}
