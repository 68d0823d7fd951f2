using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace ContentBuilder;

/// <summary>
/// All assets of a build. Loads each with its references as the game would, which finds errors while building and yields the dependencies
/// between bundles.
/// </summary>
/// <param name="failed">
/// The sources whose import failed. Assets that they may have produced are not reported as missing, since the errors of the sources are.
/// </param>
internal sealed class BuiltAssetIndex(IEnumerable<SourceFile> failed)
{
    private readonly HashSet<string> possibleNames = new(failed.SelectMany(PossibleNamesIn), StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, BuiltAsset> assetsByPath = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, List<BuiltAsset>> bundles = [];

    /// <summary>The assets by the name under which the game requests them, such as "Model/Monster/footman".</summary>
    private readonly Dictionary<string, List<BuiltAsset>> resources = new(StringComparer.OrdinalIgnoreCase);

    private readonly List<string> errors = [];

    /// <summary>The asset that is being loaded.</summary>
    private BuiltAsset? current;

    /// <summary>
    /// The path of the asset that the current asset referenced last, if that could not be loaded; otherwise null. The next reported error
    /// is attributed to it.
    /// </summary>
    private string? unresolvedPath;

    /// <summary>Adds the assets of a bundle. <paramref name="sources"/> are the files that it was built from.</summary>
    public void Add(BuiltPackageFile bundle, IReadOnlyList<SourceFile> sources)
    {
        var reader = new ZipFileReader(new MemoryStream(bundle.Content));
        foreach (var entry in reader.Entries)
            Add(bundle.Name, entry.FullName, reader.Read(entry), sources);
    }

    public void Add(string bundle, string path, byte[] content, IReadOnlyList<SourceFile> sources)
    {
        var asset = new BuiltAsset(bundle, path, content, sources);
        if (!assetsByPath.TryAdd(path, asset))
            throw new DataFileFormatException(path, 1, $"both \"{bundle}\" and \"{assetsByPath[path].Bundle}\" contain this asset");
        Add(bundles, bundle);
        Add(resources, ResourceName(path));

        void Add(Dictionary<string, List<BuiltAsset>> lists, string key)
        {
            if (!lists.TryGetValue(key, out var others))
                lists[key] = others = [];
            others.Add(asset);
        }
    }

    /// <summary>
    /// Returns whether the game can load an asset by this name, such as "Model/Monster/footman". Also true if a source whose import failed
    /// may define it.
    /// </summary>
    public bool HasResource(string name) => resources.ContainsKey(name) || possibleNames.Contains(Path.GetFileName(name));

    /// <summary>Returns an asset's name in the letter case of its file, given the name in any case. Null if there is none.</summary>
    public string? SpellingOf(string name) => resources.GetValueOrDefault(name) is [var asset, ..] ? ResourceName(asset.Path) : null;

    public bool HasFolder(string name) =>
        resources.Keys.Any(resource => resource.StartsWith(name + "/", StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Returns the template that the game loads by this name. Null if there is none, or if <see cref="Check"/>
    /// has not loaded the assets yet.
    /// </summary>
    public Template? FindTemplate(string name) =>
        resources.GetValueOrDefault(name)?.SelectMany(e => e.Assets ?? []).OfType<Template>().FirstOrDefault();

    /// <summary>Loads every asset as the game would. If any is invalid, throws one exception with the errors of all of them.</summary>
    public void Check()
    {
        Log.Written += Note;
        foreach (var asset in assetsByPath.Values)
            Read(asset);
        Log.Written -= Note;
        if (errors.Count > 0)
            throw new InvalidContentException(errors);

        void Note(LogEntry line)
        {
            if (line.Level == LogLevel.Error)
                Report(line.Text);
        }
    }

    /// <summary>Returns the paths of all assets in the bundle of this name.</summary>
    public IEnumerable<string> PathsIn(string bundle) => AssetsIn(bundle).Select(e => e.Path);

    /// <summary>Returns the names of all other bundles whose assets are referenced by those of a bundle, directly or indirectly.</summary>
    public IEnumerable<string> DependenciesOf(string bundle) =>
        WithReferences(AssetsIn(bundle)).Select(e => e.Bundle).Distinct().Where(b => b != bundle).Order(StringComparer.Ordinal);

    /// <summary>Returns the asset at this path and all assets that it references, directly or indirectly.</summary>
    public IEnumerable<(string Path, byte[] Content)> Closure(string path) =>
        WithReferences([assetsByPath[path]]).Select(e => (e.Path, e.Content));

    private static HashSet<BuiltAsset> WithReferences(IEnumerable<BuiltAsset> start)
    {
        var found = new HashSet<BuiltAsset>();
        for (var open = new Stack<BuiltAsset>(start); open.TryPop(out var asset);)
        {
            if (!found.Add(asset))
                continue;
            foreach (var referenced in asset.References)
                open.Push(referenced);
        }
        return found;
    }

    /// <summary>The name by which the game requests the asset at this path.</summary>
    private static string ResourceName(string path) => Path.ChangeExtension(path, null).Replace("Assets/resources/", "");

    private List<BuiltAsset> AssetsIn(string bundle) => bundles.GetValueOrDefault(bundle) ?? [];

    /// <summary>
    /// Returns the assets in a file of the build, which is loaded at the first call. If it is invalid, reports the error and returns an
    /// empty array.
    /// </summary>
    private Asset[] Read(BuiltAsset asset)
    {
        if (asset.Assets is { } known)
            return known;
        asset.Assets = []; // cyclic references find no assets, as in the game
        var outer = current;
        (current, unresolvedPath) = (asset, null);
        try
        {
            asset.Assets = AssetReaderRegistry.Read(new BundledAssetFile(asset.Path, asset.Content, path => ReadReferenced(path, asset)));
        }
        catch (Exception error) when (error is DataFileFormatException or InvalidDataException or IOException)
        {
            Report(error.Message);
            asset.IsBroken = true;
        }
        current = outer;
        return asset.Assets;
    }

    private Asset[] ReadReferenced(string path, BuiltAsset referencedBy)
    {
        var asset = assetsByPath.GetValueOrDefault(path);
        if (asset is not null)
            referencedBy.References.Add(asset);
        var assets = asset is null ? [] : Read(asset);
        unresolvedPath = asset is { IsBroken: false } ? null : path;
        return assets;
    }

    /// <summary>
    /// Adds an error of the asset that is being loaded. Ignores it if it only follows from a referenced asset
    /// whose own errors are reported.
    /// </summary>
    private void Report(string error)
    {
        var (asset, path) = (current!, unresolvedPath);
        unresolvedPath = null;
        if (path is null || !(assetsByPath.ContainsKey(path) || possibleNames.Contains(Path.GetFileNameWithoutExtension(path))))
            errors.Add(Locate(asset, error, path));
    }

    /// <summary>
    /// Returns the error message with the source file and line in front. A generated asset has no lines of its own: if it references a
    /// missing asset, the line is the one in its sources that names this asset.
    /// </summary>
    private static string Locate(BuiltAsset asset, string error, string? missingPath)
    {
        var problem = error.StartsWith(asset.Path) ? error[asset.Path.Length..] : $": {error}";
        if (asset.Sources.FirstOrDefault(source => Path.GetFileName(source.Path) == Path.GetFileName(asset.Path)) is { } written)
            return written.DisplayPath + problem;
        if (missingPath is null)
            return asset.Path + problem;
        var name = Regex.Escape(Path.GetFileNameWithoutExtension(missingPath));
        var found = new SourceTextSearch(asset.Sources).Find($@"(?<=[""/\s]){name}(?![\w-])").FirstOrDefault();
        return $"{found?.Location ?? asset.Path}: there is no asset \"{ResourceName(missingPath)}\"";
    }

    /// <summary>Returns all names that the assets built from a source may have: the file's own name and every word in it.</summary>
    private static IEnumerable<string> PossibleNamesIn(SourceFile source) =>
        Regex.Matches(Encoding.UTF8.GetString(source.Read()), @"[\w-]+").Select(word => word.Value).Append(source.Name);

    private sealed class BuiltAsset(string bundle, string path, byte[] content, IReadOnlyList<SourceFile> sources)
    {
        public string Bundle { get; } = bundle;

        public string Path { get; } = path;

        public byte[] Content { get; } = content;

        /// <summary>The source files from which the asset's bundle was built.</summary>
        public IReadOnlyList<SourceFile> Sources { get; } = sources;

        public HashSet<BuiltAsset> References { get; } = [];

        public Asset[]? Assets { get; set; }

        /// <summary>Whether the asset could not be loaded.</summary>
        public bool IsBroken { get; set; }
    }
}
