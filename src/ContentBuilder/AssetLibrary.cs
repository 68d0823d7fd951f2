using System.Text.RegularExpressions;
using Engine;

namespace ContentBuilder;

/// <summary>
/// All assets of a build. Each is read as the game will read it, with everything that it refers to: so errors are found while
/// building, and it is known what needs what.
/// </summary>
/// <param name="missing">The names of sources that gave no assets because of a fault. Who asks for those is not at fault.</param>
internal sealed class AssetLibrary(IEnumerable<string> missing)
{
    private readonly HashSet<string> missing = new(missing, StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Entry> entries = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, List<Entry>> bundles = [];

    /// <summary>Takes in the assets of a bundle.</summary>
    public void Add(GameFile bundle)
    {
        var archive = new Archive(new MemoryStream(bundle.Content));
        foreach (var entry in archive.Entries)
            Add(bundle.Name, entry.FullName, archive.Read(entry));
    }

    public void Add(string bundle, string path, byte[] content)
    {
        var entry = new Entry(bundle, path, content);
        if (!entries.TryAdd(path, entry))
            throw new DataException(path, 1, $"the asset is in \"{bundle}\" and in \"{entries[path].Bundle}\"");
        if (!bundles.TryGetValue(bundle, out var others))
            bundles[bundle] = others = [];
        others.Add(entry);
    }

    /// <summary>Whether the game finds an asset by this name, "Model/Monster/footman".</summary>
    public bool HasResource(string name) => FindResource(name).Any() || missing.Contains(Path.GetFileName(name));

    /// <summary>The template of this name, once all has been read.</summary>
    public Template? FindTemplate(string name) => FindResource(name).SelectMany(e => e.Assets ?? []).OfType<Template>().FirstOrDefault();

    /// <summary>Reads every asset. What is wrong with them is thrown all at once.</summary>
    public void Check()
    {
        var errors = new List<string>();
        Log.Written += Note;
        foreach (var entry in entries.Values)
            TryRead(entry, errors);
        Log.Written -= Note;
        errors.RemoveAll(fault => missing.Any(name => Regex.IsMatch(fault, $@"[/""]{Regex.Escape(name)}[.""]", RegexOptions.IgnoreCase)));
        if (errors.Count > 0)
            throw new InvalidContentException(errors);

        void Note(LogLine line)
        {
            if (line.Level == LogLevel.Error)
                errors.Add(line.Text);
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

    private static HashSet<Entry> WithReferences(IEnumerable<Entry> start)
    {
        var found = new HashSet<Entry>();
        for (var open = new Stack<Entry>(start); open.TryPop(out var entry);)
        {
            if (!found.Add(entry))
                continue;
            foreach (var referenced in entry.References)
                open.Push(referenced);
        }
        return found;
    }

    private IEnumerable<Entry> FindResource(string name) => entries.Values.Where(entry =>
        Path.ChangeExtension(entry.Path, null).Equals($"Assets/resources/{name}", StringComparison.OrdinalIgnoreCase));

    private List<Entry> In(string bundle) => bundles.GetValueOrDefault(bundle) ?? [];

    private void TryRead(Entry entry, List<string> errors)
    {
        try
        {
            Read(entry);
        }
        catch (DataException fault)
        {
            errors.Add(fault.Message);
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException)
        {
            errors.Add($"{entry.Path}: {fault.Message}");
        }
    }

    private Asset[] Read(Entry entry)
    {
        if (entry.Assets is { } known)
            return known;
        entry.Assets = []; // what refers back to an asset that is still being read finds nothing, as in the game
        return entry.Assets = AssetKinds.Read(new AssetFile(entry.Path, entry.Content, path => ReadReferenced(path, entry)));
    }

    private Asset[] ReadReferenced(string path, Entry by)
    {
        if (!entries.TryGetValue(path, out var entry))
            return [];
        by.References.Add(entry);
        return Read(entry);
    }

    private sealed class Entry(string bundle, string path, byte[] content)
    {
        public string Bundle { get; } = bundle;

        public string Path { get; } = path;

        public byte[] Content { get; } = content;

        public HashSet<Entry> References { get; } = [];

        public Asset[]? Assets { get; set; }
    }
}
