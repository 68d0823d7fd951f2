using System.Text.Json;
using Engine;
using GameHost;
using ResManager;

namespace ContentBuilder;

/// <summary>Writes the records by which the game finds its assets and detects updates.</summary>
internal static class UpdateManifestWriter
{
    /// <summary>
    /// Returns the list of all assets, and the records of the content folder "package": the version record with its signature, and the
    /// game's configuration with the public key for updates.
    /// </summary>
    public static IEnumerable<BuiltPackageFile> Make(
        IEnumerable<SourceFile> sources, IEnumerable<BuiltPackageFile> resources, BuiltAssetIndex index, UpdateSigner signer)
    {
        var list = RecordJsonSerializer.WriteUtf8(CreateAssetList(resources, index));
        yield return new BuiltPackageFile(BuiltPackageFile.Resources, PathConst.ASSET_INFO_FILE_NAME, list);
        foreach (var source in sources.Where(s => s.TopFolder == "package"))
        {
            var name = Path.GetFileName(source.Path);
            yield return new BuiltPackageFile(BuiltPackageFile.Resources, name, name switch
            {
                PathConst.APP_INFO_FILE_NAME => Complete<AppInfo>(source, version => signer.Sign(version, name, list)),
                PathConst.GAME_CONFIG_FILE_NAME => Complete<ServerConfig>(source, config => config.updateKey = signer.PublicKey),
                _ => source.Read(),
            });
        }
    }

    private static byte[] Complete<T>(SourceFile source, Action<T> complete) where T : notnull
    {
        try
        {
            var record = RecordJsonSerializer.Read<T>(source.Read());
            complete(record);
            return RecordJsonSerializer.WriteUtf8(record);
        }
        catch (JsonException exception)
        {
            throw new DataFileFormatException(source.DisplayPath, (int)(exception.LineNumber ?? 0) + 1,
                exception.Message.Split(" Path:")[0]);
        }
    }

    /// <summary>Creates the list by which the game finds its assets: all given files with their sizes, hashes and dependencies.</summary>
    public static AssetTotalInfo CreateAssetList(IEnumerable<BuiltPackageFile> resources, BuiltAssetIndex index)
    {
        var list = new AssetTotalInfo();
        var known = new Dictionary<string, string>();
        foreach (var file in resources)
        {
            list.ListFor(file.Name).Add(new AssetInfo
            {
                bundleName = file.Name,
                fileSize = file.Content.Length,
                hash = AssetInfo.HashOf(file.Content),
                depends = [.. index.DependenciesOf(file.Name)],
                resources = [.. index.PathsIn(file.Name).Select(p => ResourceFor(p, known))],
            });
        }
        return list;
    }

    private static AssetResource ResourceFor(string path, Dictionary<string, string> known)
    {
        var lower = path.ToLowerInvariant();
        var name = Path.ChangeExtension(lower, null);
        if (!known.TryAdd(name, path))
            throw new DataFileFormatException(path, 1,
                $"the game ignores extensions, so this file needs another name than \"{known[name]}\"");
        return new AssetResource { ResourceName = name, ResourcePath = lower };
    }
}
