namespace ResManager;

public static partial class ResourceLoad
{
    /// <summary>The language of the installed resources. Setting it also saves it in the version record.</summary>
    public static LanguageType CurLang
    {
        get => State.CurLang;
        set
        {
            State.CurLang = value;
            var record = GetLocalAppInfo();
            if (record.curLanguage == value)
                return;
            record.curLanguage = value;
            SaveLocalAppInfo(record, PathConst.APP_INFO_FILE_NAME);
        }
    }

    /// <summary>Returns the language's key for texts and images, such as "zh_cn", and the prefix of its files' names.</summary>
    public static string GetLanguageName(LanguageType language, out string suffix)
    {
        (var mark, suffix) = LanguageCodeTable.NamesFor(language);
        return mark;
    }

    /// <summary>The language's name in the text tables.</summary>
    public static string GetTextLanguageName(string? suffix) => LanguageCodeTable.TextTableNameOf(suffix);

    /// <summary>The current language's key for texts and localised images.</summary>
    public static string GetLanguageMark() => LanguageCodeTable.NamesFor(CurLang).TextKey;

    /// <summary>Whether the game runs in the language that came with the package.</summary>
    public static bool checkLanguageIsUseBase() => GetPackageAppInfo()?.curLanguage == GetLocalAppInfo().curLanguage;

    /// <summary>The asset list of the current language; null if no language is set.</summary>
    public static AssetTotalInfo? GetNowUseLanguageAssetInfo()
    {
        var suffix = LanguageCodeTable.NamesFor(GetLocalAppInfo().curLanguage).FilePrefix;
        return suffix.Length == 0 ? null : AssetBundleManager.GetLocalAssetInfo($"{suffix}_{PathConst.LANG_ASSET_INFO_FILE_NAME}");
    }
}
