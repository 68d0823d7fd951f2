using System.Security.Cryptography;

namespace ResManager;

/// <summary>The asset list "assetinfo.json", and that of each language: every file of the resource set.</summary>
public sealed class AssetTotalInfo
{
    public List<AssetInfo> allAssetBundles = [];
    public List<AssetInfo> allLuaAsset = [];
    public List<AssetInfo> allDbAsset = [];
    public List<AssetInfo> allOtherAsset = [];
    public List<AssetInfo> allLangAsset = [];

    /// <summary>The folders that the names of the files begin with.</summary>
    public static IReadOnlyList<string> Categories { get; } = ["res/", "db/", "lua/", "other/"];

    /// <summary>The list that holds the files of this name's folder.</summary>
    public List<AssetInfo> ListFor(string name) => name[..(name.IndexOf('/') + 1)] switch
    {
        "res/" => allAssetBundles,
        "db/" => allDbAsset,
        "lua/" => allLuaAsset,
        "other/" => allOtherAsset,
        _ => throw new ArgumentException($"\"{name}\" is in no folder of the game's resources."),
    };

    /// <summary>Null when there is no such file.</summary>
    public AssetInfo? Find(string name) => ListFor(name).Find(file => file.bundleName == name);
}

/// <summary>One file of the resource set.</summary>
public sealed class AssetInfo
{
    /// <summary>Path below the resource root; it begins with "res/", "lua/", "db/" or "other/".</summary>
    public string bundleName = "";
    public List<AssetResource> resources = [];

    /// <summary>SHA-256 of the file's content.</summary>
    public string hash = "";

    /// <summary>All bundles this one needs, those of its own dependencies included.</summary>
    public List<string> depends = [];
    public long fileSize;
    public int level;
    public bool isZip;

    /// <summary>The form in which <see cref="hash"/> is given.</summary>
    public static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content));
}

/// <summary>One asset of a bundle.</summary>
public sealed class AssetResource
{
    /// <summary>The lower-case path without extension, by which the game asks for the asset.</summary>
    public string ResourceName = "";

    /// <summary>The path inside the bundle.</summary>
    public string ResourcePath = "";
}
