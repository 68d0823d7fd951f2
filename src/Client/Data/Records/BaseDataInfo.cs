namespace GameHost;

/// <summary>An item of the configuration.</summary>
public sealed class BaseDataInfo
{
    [Key("id", Required = true)] public int nDefId;
    [Key("type", Required = true)] public int nType;
    public int nSubType;
    public string sName = "";
    public string sDes = "";
    [Key("qualityLv", Required = true)] public int nQuality;
    [Key("isGroup", Required = true)] public int nIsGroup;
    [Key("sellPrice", Required = true)] public int nSellPrice;
    [Key("canUse", Required = true)] public int nCanUse;

    /// <summary>Used as soon as the player receives it.</summary>
    [Key("autoUse", Required = true)] public int nAutoUse;

    /// <summary>Player level needed to use it.</summary>
    [Key("usedNeedLevel", Required = true)] public int nNeedLevel;

    /// <summary>Effect type to value; only effects that have both.</summary>
    public Dictionary<int, int> dicEffect = [];

    [Key("sIcon", Required = true)] public string? sIcon;
    [Key("bIcon", Required = true)] public string? bIcon;
    [Key("gIcon", Required = true)] public string? sModel;

    /// <summary>The window that tells more about it.</summary>
    [Key("jump", Required = true)] public string? sJumpWnd;

    /// <summary>Where it is to be had.</summary>
    [Key("source", Required = true)] public string? sSource;

    [Key("securityResources", Required = true)] public int nSafetyItemId;

    /// <summary>Empty or "0" when it has no model.</summary>
    [Key("modelPath", Required = true)] public string? modelPath;
}
