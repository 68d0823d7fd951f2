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

    /// <summary>
    /// Time at which the publisher signed these resources, in seconds since 1970. It is part of what <see cref="signature"/> signs.
    /// </summary>
    public long signedAt;
    public string signature = "";

    /// <summary>
    /// True while an update is being installed. The files in the update folder then do not match <see cref="assetTotalHash"/> yet.
    /// </summary>
    public bool isUnfinished;

    /// <summary>
    /// Next version, as announced by the account server. It becomes the installed version once a signed version record confirms it.
    /// </summary>
    public string targetVersion = "";

    public void CopyFrom(AppInfo other)
    {
        appVersion = other.appVersion;
        assetTotalHash = other.assetTotalHash;
        curLevel = other.curLevel;
        curLanguage = other.curLanguage;
    }
}

/// <summary>The appearance of the startup screens, saved in "cachesaveinfo.json".</summary>
public sealed class CacheSaveInfo
{
    public bool isMajia = true;
    public string param1 = "";
    public string param2 = "";
    public string param3 = "";
}
