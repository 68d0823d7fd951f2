using System.Security.Cryptography;

namespace ResManager;

/// <summary>The asset list "assetinfo.json", or that of a language. It lists all files of the resource set.</summary>
public sealed class AssetTotalInfo
{
    public List<AssetInfo> allAssetBundles = [];
    public List<AssetInfo> allLuaAsset = [];
    public List<AssetInfo> allDbAsset = [];
    public List<AssetInfo> allOtherAsset = [];
    public List<AssetInfo> allLangAsset = [];

    /// <summary>The top-level folders of the game's resources. An asset list has a separate list for each.</summary>
    public static IReadOnlyList<string> Categories { get; } = ["res/", "db/", "lua/", "other/"];

    /// <summary>Returns the list that contains a file: the one for its top-level folder.</summary>
    public List<AssetInfo> ListFor(string name) => name[..(name.IndexOf('/') + 1)] switch
    {
        "res/" => allAssetBundles,
        "db/" => allDbAsset,
        "lua/" => allLuaAsset,
        "other/" => allOtherAsset,
        _ => throw new ArgumentException($"\"{name}\" is not in a resource folder."),
    };

    /// <summary>Returns a file's entry in the asset list, by the file's name; null if it is not listed.</summary>
    public AssetInfo? Find(string name) => ListFor(name).Find(file => file.bundleName == name);
}

/// <summary>A file of the resource set.</summary>
public sealed class AssetInfo
{
    /// <summary>Path below the resource root; it begins with "res/", "lua/", "db/" or "other/".</summary>
    public string bundleName = "";
    public List<AssetResource> resources = [];

    /// <summary>SHA-256 of the file's content.</summary>
    public string hash = "";

    /// <summary>All bundles that this one depends on, directly or indirectly.</summary>
    public List<string> depends = [];
    public long fileSize;
    public int level;
    public bool isZip;

    /// <summary>
    /// Computes the hash of a file's content in the format of <see cref="hash"/>, by which damaged and changed files are detected.
    /// </summary>
    public static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content));
}

/// <summary>An asset of a bundle.</summary>
public sealed class AssetResource
{
    /// <summary>The lower-case path without extension, by which the game loads the asset.</summary>
    public string ResourceName = "";

    /// <summary>The path inside the bundle.</summary>
    public string ResourcePath = "";
}
