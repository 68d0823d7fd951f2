namespace ResManager;

/// <summary>The version record "appinfo.json", and that of each language.</summary>
public sealed class AppInfo
{
    public string appVersion = "1.0";
    public string assetTotalHash = "";
    public long assetFileSize = 2097152;
    public int curLevel;
    public LanguageType curLanguage = LanguageType.Zh_cn;
    public string updateNotice = "";
    public bool isReleaseOk;
    public bool assetFileIsZip;

    /// <summary>When the makers of the game signed these resources, in seconds since 1970; and their signature.</summary>
    public long signedAt;
    public string signature = "";

    /// <summary>The update folder is not, or not yet, the set of files that <see cref="assetTotalHash"/> stands for.</summary>
    public bool isUnfinished;

    /// <summary>The version that the account server wants this one to become. It does when a signed record says the same.</summary>
    public string targetVersion = "";

    public void CopyFrom(AppInfo other) => (appVersion, assetTotalHash, curLevel, curLanguage) =
        (other.appVersion, other.assetTotalHash, other.curLevel, other.curLanguage);
}

/// <summary>Which look the start-up screens have: "cachesaveinfo.json".</summary>
public sealed class CacheSaveInfo
{
    public bool isMajia = true;
    public string param1 = "";
    public string param2 = "";
    public string param3 = "";
}
