using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace ContentBuilder;

/// <summary>
/// All assets of a build. Each is read as the game will read it, with everything that it refers to: so errors are found while
/// building, and it is known what needs what.
/// </summary>
/// <param name="failed">
/// The sources of which nothing could be made. An asset that may be theirs is not reported as missing: their own errors are.
/// </param>
internal sealed class AssetLibrary(IEnumerable<SourceFile> failed)
{
    private readonly HashSet<string> pending = new(failed.SelectMany(NamesIn), StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, AssetEntry> entries = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, List<AssetEntry>> bundles = [];

    /// <summary>By the names under which the game asks for them.</summary>
    private readonly Dictionary<string, List<AssetEntry>> resources = new(StringComparer.OrdinalIgnoreCase);

    private readonly List<string> errors = [];

    /// <summary>The asset that is being read.</summary>
    private AssetEntry? current;

    /// <summary>The path that the last reference named, if nothing was found there. The next error is about it.</summary>
    private string? missing;

    /// <summary>Adds the assets of a bundle, which was made from these sources.</summary>
    public void Add(PackageFile bundle, IReadOnlyList<SourceFile> sources)
    {
        var archive = new Archive(new MemoryStream(bundle.Content));
        foreach (var entry in archive.Entries)
            Add(bundle.Name, entry.FullName, archive.Read(entry), sources);
    }

    public void Add(string bundle, string path, byte[] content, IReadOnlyList<SourceFile> sources)
    {
        var entry = new AssetEntry(bundle, path, content, sources);
        if (!entries.TryAdd(path, entry))
            throw new DataFormatException(path, 1, $"the asset is in \"{bundle}\" and in \"{entries[path].Bundle}\"");
        Add(bundles, bundle);
        Add(resources, ResourceName(path));

        void Add(Dictionary<string, List<AssetEntry>> lists, string key)
        {
            if (!lists.TryGetValue(key, out var others))
                lists[key] = others = [];
            others.Add(entry);
        }
    }

    /// <summary>Whether the game finds an asset by this name, "Model/Monster/footman".</summary>
    public bool HasResource(string name) => resources.ContainsKey(name) || pending.Contains(Path.GetFileName(name));

    /// <summary>The template of this name, once all has been read.</summary>
    public Template? FindTemplate(string name) =>
        resources.GetValueOrDefault(name)?.SelectMany(e => e.Assets ?? []).OfType<Template>().FirstOrDefault();

    /// <summary>Reads every asset. All errors are thrown at once.</summary>
    public void Check()
    {
        Log.Written += Note;
        foreach (var entry in entries.Values)
            Read(entry);
        Log.Written -= Note;
        if (errors.Count > 0)
            throw new InvalidContentException(errors);

        void Note(LogEntry line)
        {
            if (line.Level == LogLevel.Error)
                Report(line.Text);
        }
    }

    /// <summary>The paths of a bundle's assets.</summary>
    public IEnumerable<string> PathsIn(string bundle) => In(bundle).Select(e => e.Path);

    /// <summary>All other bundles that the assets of this one need, directly or through others.</summary>
    public IEnumerable<string> DependenciesOf(string bundle) =>
        WithReferences(In(bundle)).Select(e => e.Bundle).Distinct().Where(b => b != bundle).Order(StringComparer.Ordinal);

    /// <summary>An asset and all that it needs.</summary>
    public IEnumerable<(string Path, byte[] Content)> Closure(string path) =>
        WithReferences([entries[path]]).Select(e => (e.Path, e.Content));

    private static HashSet<AssetEntry> WithReferences(IEnumerable<AssetEntry> start)
    {
        var found = new HashSet<AssetEntry>();
        for (var open = new Stack<AssetEntry>(start); open.TryPop(out var entry);)
        {
            if (!found.Add(entry))
                continue;
            foreach (var referenced in entry.References)
                open.Push(referenced);
        }
        return found;
    }

    /// <summary>The name by which the game asks for the asset at this path.</summary>
    private static string ResourceName(string path) => Path.ChangeExtension(path, null).Replace("Assets/resources/", "");

    private List<AssetEntry> In(string bundle) => bundles.GetValueOrDefault(bundle) ?? [];

    /// <summary>The assets of a file; none if it cannot be read, which is reported.</summary>
    private Asset[] Read(AssetEntry entry)
    {
        if (entry.Assets is { } known)
            return known;
        entry.Assets = []; // what refers back to an asset that is still being read finds nothing, as in the game
        var outer = current;
        (current, missing) = (entry, null);
        try
        {
            entry.Assets = AssetFileTypes.Read(new AssetFile(entry.Path, entry.Content, path => ReadReferenced(path, entry)));
        }
        catch (Exception error) when (error is DataFormatException or InvalidDataException or IOException)
        {
            Report(error.Message);
            entry.IsBroken = true;
        }
        current = outer;
        return entry.Assets;
    }

    private Asset[] ReadReferenced(string path, AssetEntry referencedBy)
    {
        var entry = entries.GetValueOrDefault(path);
        if (entry is not null)
            referencedBy.References.Add(entry);
        var assets = entry is null ? [] : Read(entry);
        missing = entry is { IsBroken: false } ? null : path;
        return assets;
    }

    /// <summary>Adds an error of the current asset, unless it only follows from that of another one.</summary>
    private void Report(string error)
    {
        var (asset, path) = (current!, missing);
        missing = null;
        if (path is null || !(entries.ContainsKey(path) || pending.Contains(Path.GetFileNameWithoutExtension(path))))
            errors.Add(Locate(asset, error, path));
    }

    /// <summary>
    /// Puts the source's place before an error. An asset that the builder has generated has no lines of its own: if it names a missing one, the
    /// error is where its source does.
    /// </summary>
    private static string Locate(AssetEntry asset, string error, string? missing)
    {
        var problem = error.StartsWith(asset.Path) ? error[asset.Path.Length..] : $": {error}";
        if (asset.Sources.FirstOrDefault(source => Path.GetFileName(source.Path) == Path.GetFileName(asset.Path)) is { } written)
            return written.Place + problem;
        if (missing is null)
            return asset.Path + problem;
        var name = Regex.Escape(Path.GetFileNameWithoutExtension(missing));
        var found = new SourceSearch(asset.Sources).Find($@"(?<=[""/\s]){name}(?![\w-])").FirstOrDefault();
        return $"{found?.Place ?? asset.Path}: there is no asset \"{ResourceName(missing)}\"";
    }

    /// <summary>The source's name and all words in it: whatever its assets may be called.</summary>
    private static IEnumerable<string> NamesIn(SourceFile source) =>
        Regex.Matches(Encoding.UTF8.GetString(source.Read()), @"[\w-]+").Select(word => word.Value).Append(source.Name);

    private sealed class AssetEntry(string bundle, string path, byte[] content, IReadOnlyList<SourceFile> sources)
    {
        public string Bundle { get; } = bundle;

        public string Path { get; } = path;

        public byte[] Content { get; } = content;

        /// <summary>What its bundle was made from.</summary>
        public IReadOnlyList<SourceFile> Sources { get; } = sources;

        public HashSet<AssetEntry> References { get; } = [];

        public Asset[]? Assets { get; set; }

        /// <summary>It cannot be read.</summary>
        public bool IsBroken { get; set; }
    }
}
