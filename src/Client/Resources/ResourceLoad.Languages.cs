namespace ResManager;

public static partial class ResourceLoad
{
    /// <summary>The language of the installed resources. Setting it also notes it in the version record.</summary>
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

    /// <summary>The language's key among texts and pictures, "zh_cn" for example, and the beginning of its files' names.</summary>
    public static string GetLanguageName(LanguageType language, out string suffix)
    {
        (var mark, suffix) = LanguageNames.NamesFor(language);
        return mark;
    }

    /// <summary>The language's name in the tables of texts.</summary>
    public static string GetTextLanguageName(string? suffix) => LanguageNames.TextOf(suffix);

    /// <summary>The key of the current language among texts and localised pictures.</summary>
    public static string GetLanguageMark() => LanguageNames.NamesFor(CurLang).Mark;

    /// <summary>The game runs in the language that came with the package.</summary>
    public static bool checkLanguageIsUseBase() => GetPackageAppInfo()?.curLanguage == GetLocalAppInfo().curLanguage;

    /// <summary>The asset list of the language in use; null when it has no files of its own.</summary>
    public static AssetTotalInfo? GetNowUseLanguageAssetInfo()
    {
        var suffix = LanguageNames.NamesFor(GetLocalAppInfo().curLanguage).Suffix;
        return suffix.Length == 0 ? null : AssetBundleManager.GetLocalAssetInfo($"{suffix}_{PathConst.LANG_ASSET_INFO_FILE_NAME}");
    }
}
