namespace ResManager;

/// <summary>Names of the folders and files for loading and updating resources.</summary>
public static class PathConst
{
    public const string AB_RESOURCES_DIR_NAME = "Resources";
    public const string ATLASSPRITE_DIR_NAME = "AtlasSprite";
    public const string AB_DIR_WITH_ASSETS = "Assets/" + AB_RESOURCES_DIR_NAME;
    public const string AB_DIR_WITH_ATLAS = "Assets/" + ATLASSPRITE_DIR_NAME;

    /// <summary>Version record.</summary>
    public const string APP_INFO_FILE_NAME = "appinfo.json";

    /// <summary>Asset list.</summary>
    public const string ASSET_INFO_FILE_NAME = "assetinfo.json";

    /// <summary>Server configuration from the package.</summary>
    public const string GAME_CONFIG_FILE_NAME = "gameconfig.json";

    /// <summary>Server configuration from an update.</summary>
    public const string GAME_CONFIG_FILE_NAME_EX = "gameconfigEx.json";

    public const string CACHESAVE_INFO_FILE_NAME = "cachesaveinfo.json";

    /// <summary>
    /// Folder for language packs on the update servers. It has a subfolder for each language, whose name is the
    /// prefix of the language's files.
    /// </summary>
    public const string LANG_DIR_NAME = "LanguageRes";

    /// <summary>Version record of a language. The prefix of the language's files and "_" come before this name.</summary>
    public const string LANG_INFO_FILE_NAME = "langinfo.json";

    /// <summary>Asset list of a language. The prefix of the language's files and "_" come before this name.</summary>
    public const string LANG_ASSET_INFO_FILE_NAME = "lang_assetinfo.json";
}
