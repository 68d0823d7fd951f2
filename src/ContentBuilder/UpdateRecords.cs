using Engine;
using GameHost;
using ResManager;

namespace ContentBuilder;

/// <summary>Writes the records by which the game finds its assets and the updater finds what has changed.</summary>
internal static class UpdateRecords
{
    private const string VersionRecord = "appinfo.json";
    private const string AssetList = "assetinfo.json";

    /// <summary>The files of the folder "package" as they are, the asset list, and the version record completed with what only the builder knows.</summary>
    public static IEnumerable<GameFile> Make(IEnumerable<SourceFile> sources, IEnumerable<(string Name, byte[] Content)> resources, AssetLibrary library)
    {
        var list = RecordJson.WriteUtf8(List(resources, library));
        yield return new GameFile($"pkg/{AssetList}", list);
        foreach (var source in sources.Where(s => s.Area == "package"))
        {
            var name = Path.GetFileName(source.Path);
            yield return new GameFile($"pkg/{name}", name == VersionRecord ? Complete(source.Read(), list) : source.Read());
        }
    }

    private static byte[] Complete(byte[] versionRecord, byte[] list)
    {
        var record = RecordJson.Read<AppInfo>(versionRecord);
        record.assetTotalHash = AssetInfo.HashOf(list);
        record.assetFileSize = list.Length;
        return RecordJson.WriteUtf8(record);
    }

    private static AssetTotalInfo List(IEnumerable<(string Name, byte[] Content)> resources, AssetLibrary library)
    {
        var list = new AssetTotalInfo();
        var known = new Dictionary<string, string>();
        foreach (var (name, content) in resources)
        {
            var info = new AssetInfo { bundleName = name, fileSize = content.Length, hash = AssetInfo.HashOf(content) };
            ListFor(name, list).Add(info);
            info.depends.AddRange(library.DependenciesOf(name));
            info.resources.AddRange(library.PathsIn(name).Select(p => ResourceFor(p, known)));
        }
        return list;
    }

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
        if (!known.TryAdd(name, path))
            throw new DataException(path, 1, $"the game asks for assets without extension and could not tell it from \"{known[name]}\"");
        return new AssetResource { ResourceName = name, ResourcePath = lower };
    }
}
