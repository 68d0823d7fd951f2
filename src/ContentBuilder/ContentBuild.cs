using System.Collections.Concurrent;
using Engine;
using ResManager;

namespace ContentBuilder;

/// <summary>
/// Builds the content folder into the game's installed package. Only files whose sources have changed are rebuilt, and nothing is
/// written unless all sources are valid.
/// </summary>
/// <param name="content">The folder with the sources.</param>
/// <param name="output">The folder for the results.</param>
/// <param name="baseBuild">For an update: the build that it extends. The content folder then holds only the new and changed files.</param>
public sealed class ContentBuild(string content, string output, ContentBuild? baseBuild = null)
{
    /// <summary>Subfolder for the update of a package, both in its content folder and in its output folder.</summary>
    private const string Update = "update";

    private static readonly IContentImporter[] Importers =
    [
        new BundledFileImporter(),
        new RawFileImporter(),
        new SqlToSqliteImporter(),
        new FontImporter(),
        new UiPackageImporter(),
        new SvgToPngImporter(),
        new FigureImporter(),
        new VisualEffectImporter(),
        new LandscapeImporter(),
        new DungeonFloorImporter(),
        new WorldMapImporter(),
        new SynthesizedSoundImporter(),
        new ComposedVideoImporter(),
    ];

    /// <summary>
    /// Content folders whose files need no importer. The build reads "scenes" and "package" itself, once all assets are known; the others
    /// hold data of the local server, and notes.
    /// </summary>
    private static readonly string[] FoldersWithoutImporter = ["scenes", "package", "server", ""];

    private static readonly HashSet<string> Folders = [.. Importers.SelectMany(i => i.Folders), .. FoldersWithoutImporter];

    private readonly BuildOutputFolder results = new(output);
    private readonly UpdateSigner signer = baseBuild?.signer ?? new UpdateSigner(output);

    /// <summary>
    /// The files that this build has made, by name and hash of their sources. The update's build needs them even if errors kept them from
    /// being written.
    /// </summary>
    private readonly ConcurrentDictionary<(string Name, string SourcesHash), byte[]> made = new();

    private BuildState previousState = BuildState.Read(output);

    /// <summary>
    /// Builds the installed package into the output folder, and the update for it into the subfolder "update". Returns false if the sources
    /// of both were unchanged.
    /// </summary>
    /// <exception cref="InvalidContentException">The content has errors.</exception>
    public static bool RunWithUpdate(string content, string output)
    {
        using var turn = BuildOutputFolder.Lock(output);
        var errors = new ErrorCollector();
        errors.Try(() => CheckVersions(content));
        errors.ThrowIfAny();
        var package = new ContentBuild(content, output);
        var update = new ContentBuild($"{content}/{Update}", $"{output}/{Update}", package);
        var hasChanged = errors.Try(package.Run) | errors.Try(update.Run);
        errors.ThrowIfAny();
        return hasChanged;
    }

    /// <summary>Builds the content folder. Returns false if nothing had changed.</summary>
    /// <exception cref="InvalidContentException">The content has errors.</exception>
    public bool Run()
    {
        var sources = ReadSources();
        // A publisher may have put back another key, with which everything has to be signed again.
        var stamp = BuildState.StampOf(sources, typeof(Asset), typeof(AssetInfo)) + signer.PublicKey;
        if (stamp == previousState.Stamp)
            return false;
        var errors = new ErrorCollector();
        errors.Try(() => Build(sources, stamp, errors));
        errors.ThrowIfAny();
        return true;
    }

    /// <summary>
    /// Checks that the update has the version of the package. A game with another version asks its player to install the update's version,
    /// and does not start.
    /// </summary>
    /// <exception cref="DataFileFormatException">The versions differ, or one cannot be read.</exception>
    private static void CheckVersions(string content)
    {
        var (package, update) = (FindVersion(content), FindVersion($"{content}/{Update}"));
        if (package is not null && update is not null && package.Text != update.Text)
            throw update.Error($"the update must have the package's version, \"{package.Text}\"");

        static DataFileNode? FindVersion(string folder)
        {
            var record = new SourceFile(folder, $"package/{PathConst.APP_INFO_FILE_NAME}", Stamp: "");
            return File.Exists($"{folder}/{record.Path}") ? record.ReadData().Find(nameof(AppInfo.appVersion)) : null;
        }
    }

    private void Build(SourceFile[] sources, string stamp, ErrorCollector errors)
    {
        errors.Add(sources.Where(s => !Folders.Contains(s.TopFolder))
            .Select(s => $"{s.DisplayPath}(1): the builder does not use this folder; content/README.md lists those that it uses"));
        var rules = PlanBuild(sources);
        var used = rules.SelectMany(rule => rule.Sources).ToHashSet();
        errors.Add(sources
            .Where(s => !used.Contains(s) && s.Extension != ".md")
            .Where(s => Folders.Contains(s.TopFolder) && !FoldersWithoutImporter.Contains(s.TopFolder))
            .Select(s => $"{s.DisplayPath}(1): the builder does not use files of this type in this folder"));
        var stamps = rules.ToDictionary(rule => rule.Name, rule => BuildState.StampOf(rule.Sources));
        var created = rules.AsParallel().AsOrdered()
            .Select(rule => (Rule: rule, Content: errors.Try(() => BuildOrReuse(rule, stamps[rule.Name]), rule.Sources[^1])))
            .ToArray();

        var scenes = sources.Where(s => s.TopFolder == "scenes").ToList();
        var index = new BuiltAssetIndex(created.Where(file => file.Content is null).SelectMany(file => file.Rule.Sources).Distinct());
        var resources = new List<BuiltPackageFile>();
        foreach (var (rule, content) in created.Where(file => file.Content is not null))
        {
            resources.Add(new BuiltPackageFile(BuiltPackageFile.Resources, rule.Name, content!));
            if (resources[^1].IsBundle)
                index.Add(resources[^1], rule.Sources);
        }
        foreach (var scene in scenes)
            index.Add("scenes", $"Assets/{scene.Path}", scene.Read(), [scene]);
        var encounters = new SourceTextSearch(sources.Where(s => s.Path == "lua/Campaign/Encounters.lua"));
        foreach (var floor in sources.Where(s => s.Extension == ".floor"))
            errors.Try(() => errors.Add(DungeonFloorValidator.FindUnknownNames(new DungeonFloorDefinition(floor), encounters, index)));
        foreach (var data in sources.Where(s => s.TopFolder == "server" && s.Extension == ".json"))
            errors.Try(() => data.ReadData());
        errors.Try(() => NewPlayerCheck.Run(sources));
        errors.Try(index.Check);
        errors.Add(VisualEffectImporter.FindMissingSounds(sources, index));
        errors.Add(MissingSoundCheck.FindErrors(sources, index));
        var tables = errors.Try(() => TableReferenceCheck.Run(sources, index));
        var packed = errors.Try(() => ScenePackager.Pack(scenes, index).ToArray());
        errors.ThrowIfAny();

        var language = LanguagePackBuilder.Make([.. resources.Where(LanguagePackBuilder.Includes)], index, signer);
        resources.RemoveAll(LanguagePackBuilder.Includes);
        var records = UpdateManifestWriter.Make(sources, resources, index, signer);
        results.Write([.. resources, .. language, .. tables!, .. records, .. packed!]);
        previousState = new BuildState(stamp, stamps);
        previousState.Write(output);
    }

    private SourceFile[] ReadSources()
    {
        var own = SourceFile.ReadAll(content).Where(s => s.TopFolder != Update).ToArray();
        var others = baseBuild?.ReadSources().ExceptBy(own.Select(s => s.Path), s => s.Path) ?? [];
        return [.. own.Concat(others).OrderBy(s => s.Path, StringComparer.Ordinal)];
    }

    private static List<BuildRule> PlanBuild(SourceFile[] sources)
    {
        var rules = Importers
            .SelectMany(i => i.PlanBuild([.. sources.Where(s => i.Folders.Contains(s.TopFolder))]))
            .OrderBy(rule => rule.Name, StringComparer.Ordinal).ToList();
        if (rules.Zip(rules.Skip(1)).FirstOrDefault(pair => pair.First.Name == pair.Second.Name) is ({ } rule, { } next))
            throw new DataFileFormatException(next.Sources[^1].DisplayPath, 1,
                $"the name or folder of this file differs only in letter case from that of \"{rule.Sources[^1].DisplayPath}\"");
        return rules;
    }

    private byte[] BuildOrReuse(BuildRule rule, string stamp) =>
        ReadUnchanged(rule.Name, stamp) ?? baseBuild?.ReadUnchanged(rule.Name, stamp) ?? (made[(rule.Name, stamp)] = rule.Make());

    /// <summary>Returns the file that this or the last build made under this name, or null if its sources have changed since.</summary>
    private byte[]? ReadUnchanged(string productName, string sourcesHash) =>
        made.TryGetValue((productName, sourcesHash), out var file) ? file
        : previousState.Products.GetValueOrDefault(productName) == sourcesHash ? results.Read(productName) : null;
}
