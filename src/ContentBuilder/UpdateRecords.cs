/*
 * Describes the built resources in an asset list and completes the version record that refers to
 * it. Make yields the list first, then the sources whose area is "package". List creates an entry
 * per resource, grouped by top folder, and one dictionary shared by all entries reveals assets
 * whose names clash, even across bundles.
 */
using Engine;
using GameHost;
using ResManager;

namespace ContentBuilder;

/// <summary>Writes the records by which the game finds its assets and the updater finds what has changed.</summary>
internal static class UpdateRecords
{
    private const string VersionRecord = PathConst.APP_INFO_FILE_NAME;
    private const string AssetList = PathConst.ASSET_INFO_FILE_NAME;

    /// <summary>The asset list and the files of the folder "package"; the version record among them is completed.</summary>
    public static IEnumerable<GameFile> Make(IEnumerable<SourceFile> sources, IEnumerable<GameFile> resources, AssetLibrary library)
    {
        // The list is serialised once: the bytes that are yielded are also those whose hash and
        // length go into the version record, so the two agree.
        var list = RecordJson.WriteUtf8(List(resources, library));
        yield return new GameFile(GameFile.Resources, AssetList, list);
        foreach (var source in sources.Where(s => s.Area == "package"))
        {
            var name = Path.GetFileName(source.Path);
            yield return new GameFile(GameFile.Resources, name, name == VersionRecord ? Complete(source.Read(), list) : source.Read());
        }
    }

    private static byte[] Complete(byte[] versionRecord, byte[] list)
    {
        var record = RecordJson.Read<AppInfo>(versionRecord);
        record.assetTotalHash = AssetInfo.HashOf(list);
        record.assetFileSize = list.Length;
        return RecordJson.WriteUtf8(record);
    }

    private static AssetTotalInfo List(IEnumerable<GameFile> resources, AssetLibrary library)
    {
        var list = new AssetTotalInfo();
        var known = new Dictionary<string, string>();
        foreach (var file in resources)
        {
            ListFor(file.Name, list).Add(new AssetInfo
            {
                bundleName = file.Name,
                fileSize = file.Content.Length,
                hash = AssetInfo.HashOf(file.Content),
                depends = [.. library.DependenciesOf(file.Name)],
                resources = [.. library.PathsIn(file.Name).Select(p => ResourceFor(p, known))],
            });
        }
        return list;
    }

    /// <summary>
    /// The part before the first slash decides: "lua/a.db" goes to the Lua list. A name without a
    /// slash throws, since the range would end at -1.
    /// </summary>
    private static List<AssetInfo> ListFor(string name, AssetTotalInfo list) => name[..name.IndexOf('/')] switch
    {
        "res" => list.allAssetBundles,
        "lua" => list.allLuaAsset,
        "db" => list.allDbAsset,
        _ => list.allOtherAsset,
    };

    private static AssetResource ResourceFor(string path, Dictionary<string, string> known)
    {
        var lower = path.ToLowerInvariant();
        var name = Path.ChangeExtension(lower, null);
        // "UI/Bg.png" and "ui/bg.jpg" both become "ui/bg", so the second one fails here. The
        // dictionary keeps the first path as written, for the message.
        if (!known.TryAdd(name, path))
            throw new DataException(path, 1, $"the game asks for assets without extension and could not tell it from \"{known[name]}\"");
        return new AssetResource { ResourceName = name, ResourcePath = lower };
    }
}
