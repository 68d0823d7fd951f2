/*
 * Builds the asset list before anything else, because the version record is signed over the hash
 * and size of exactly these bytes. Make then goes through the sources in "package": it completes
 * the version record and the configuration, and passes other files on unchanged. As an iterator,
 * it does its work, and throws its exceptions, only while the caller enumerates the result.
 */
using Engine;
using GameHost;
using ResManager;

namespace ContentBuilder;

/// <summary>Writes the records by which the game finds its assets and the updater finds what has changed.</summary>
internal static class UpdateRecordWriter
{
    /// <summary>The asset list and the files of the folder "package", completed with what only the builder knows.</summary>
    public static IEnumerable<PackageFile> Make(
        IEnumerable<SourceFile> sources, IEnumerable<PackageFile> resources, AssetLibrary library, UpdateSigningKey key)
    {
        var list = RecordJsonSerializer.WriteUtf8(List(resources, library));
        yield return new PackageFile(PackageFile.Resources, PathConst.ASSET_INFO_FILE_NAME, list);
        foreach (var source in sources.Where(s => s.TopFolder == "package"))
        {
            // Folders are dropped here, so sources with equal file names would get the same
            // package name.
            var name = Path.GetFileName(source.Path);
            yield return new PackageFile(PackageFile.Resources, name, name switch
            {
                PathConst.APP_INFO_FILE_NAME => Complete<AppInfo>(source, version => key.Sign(version, name, list)),
                PathConst.GAME_CONFIG_FILE_NAME => Complete<ServerConfig>(source, config => config.updateKey = key.PublicPart),
                _ => source.Read(),
            });
        }
    }

    /// <summary>
    /// The callback changes the record in place, so T has to be a class; of a struct it would
    /// change only a copy.
    /// </summary>
    private static byte[] Complete<T>(SourceFile source, Action<T> complete) where T : notnull
    {
        var record = RecordJsonSerializer.Read<T>(source.Read());
        complete(record);
        return RecordJsonSerializer.WriteUtf8(record);
    }

    public static AssetTotalInfo List(IEnumerable<PackageFile> resources, AssetLibrary library)
    {
        var list = new AssetTotalInfo();
        // Shared by all files of the list, so assets collide even across bundles.
        var known = new Dictionary<string, string>();
        foreach (var file in resources)
        {
            list.ListFor(file.Name).Add(new AssetInfo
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

    private static AssetResource ResourceFor(string path, Dictionary<string, string> known)
    {
        var lower = path.ToLowerInvariant();
        // "UI/Icon.png" and "ui/icon.jpg" both become "ui/icon"; the second one throws, and the
        // message names the first.
        var name = Path.ChangeExtension(lower, null);
        if (!known.TryAdd(name, path))
            throw new DataFormatException(path, 1,
                $"the game asks for assets without extension and could not tell it from \"{known[name]}\"");
        return new AssetResource { ResourceName = name, ResourcePath = lower };
    }
}
