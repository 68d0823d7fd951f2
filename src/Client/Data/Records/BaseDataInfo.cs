namespace GameHost;

/// <summary>An item of the configuration.</summary>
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

    /// <summary>Used as soon as the player receives it.</summary>
    [SourceKey("autoUse", Required = true)] public int nAutoUse;

    /// <summary>Player level needed to use it.</summary>
    [SourceKey("usedNeedLevel", Required = true)] public int nNeedLevel;

    /// <summary>Effect type to value; only effects that have both.</summary>
    public Dictionary<int, int> dicEffect = [];

    [SourceKey("sIcon", Required = true)] public string? sIcon;
    [SourceKey("bIcon", Required = true)] public string? bIcon;
    [SourceKey("gIcon", Required = true)] public string? sModel;

    /// <summary>The window that tells more about it.</summary>
    [SourceKey("jump", Required = true)] public string? sJumpWnd;

    /// <summary>Where it is to be had.</summary>
    [SourceKey("source", Required = true)] public string? sSource;

    [SourceKey("securityResources", Required = true)] public int nSafetyItemId;

    /// <summary>Empty or "0" when it has no model.</summary>
    [SourceKey("modelPath", Required = true)] public string? modelPath;
}
