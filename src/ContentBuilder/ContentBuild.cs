using Engine;

namespace ContentBuilder;

/// <summary>
/// Turns the content folder into the game's installed package. Nothing is written before all sources were found to be good, and
/// only what changed since the last build is made again.
/// </summary>
/// <param name="content">The folder with the sources.</param>
/// <param name="output">The folder for the results.</param>
/// <param name="basis">
/// Set for an update: it has everything that this other build has, and in the content folder only what is new or different.
/// </param>
public sealed class ContentBuild(string content, string output, ContentBuild? basis = null)
{
    /// <summary>Folder of an update, below the content of the package that it is for.</summary>
    private const string Update = "update";

    private static readonly IImporter[] Importers =
    [
        new AssetImporter(),
        new FileImporter(),
        new DatabaseImporter(),
        new FontImporter(),
        new InterfaceImporter(),
        new ImageImporter(),
        new FigureImporter(),
        new EffectImporter(),
        new LandImporter(),
        new FloorImporter(),
        new WorldImporter(),
        new SoundImporter(),
        new VideoImporter(),
    ];

    /// <summary>
    /// All folders. No importer takes those of which something is made only when the rest is known, the servers' data, and the notes
    /// beside the folders.
    /// </summary>
    private static readonly HashSet<string> Folders = [.. Importers.SelectMany(i => i.Folders), "scenes", "package", "server", ""];

    private readonly BuildOutputFolder results = new(output);
    private readonly UpdateSigningKey key = basis?.key ?? new UpdateSigningKey(output);
    private BuildState previousState = BuildState.Read(output);

    /// <summary>
    /// Makes the package, and in the folder "update" of the results what the update server offers for it. False when nothing had
    /// changed.
    /// </summary>
    /// <exception cref="InvalidContentException">Sources cannot be used.</exception>
    public static bool RunWithUpdate(string content, string output)
    {
        using var turn = BuildOutputFolder.Lock(output);
        var package = new ContentBuild(content, output);
        return package.Run() | new ContentBuild($"{content}/{Update}", $"{output}/{Update}", package).Run();
    }

    /// <summary>False when nothing had changed.</summary>
    /// <exception cref="InvalidContentException">Sources cannot be used.</exception>
    public bool Run()
    {
        var sources = ReadSources();
        var stamp = BuildState.StampOf(sources, typeof(Asset), typeof(ResManager.AssetInfo));
        if (stamp == previousState.Stamp)
            return false;
        var errors = new ErrorCollector();
        errors.Try(() => Build(sources, stamp, errors));
        errors.Throw();
        return true;
    }

    private void Build(SourceFile[] sources, string stamp, ErrorCollector errors)
    {
        errors.Add(sources.Where(s => !Folders.Contains(s.TopFolder))
            .Select(s => $"{s.Place}(1): nothing is made of the files in this folder"));
        var products = PlanProducts(sources);
        var stamps = products.ToDictionary(p => p.Name, p => BuildState.StampOf(p.Sources));
        var created = products.AsParallel().AsOrdered()
            .Select(p => (Product: p, Content: errors.Try(() => BuildOrReuse(p, stamps[p.Name]))))
            .ToArray();

        var scenes = sources.Where(s => s.TopFolder == "scenes").ToList();
        var library = new AssetLibrary(created.Where(p => p.Content is null).SelectMany(p => p.Product.Sources).Distinct());
        var resources = new List<PackageFile>();
        foreach (var (product, content) in created.Where(p => p.Content is not null))
        {
            resources.Add(new PackageFile(PackageFile.Resources, product.Name, content!));
            if (resources[^1].IsBundle)
                library.Add(resources[^1], product.Sources);
        }
        foreach (var scene in scenes)
            library.Add("scenes", $"Assets/{scene.Path}", scene.Read(), [scene]);
        var encounters = new SourceSearch(sources.Where(s => s.Path == "lua/Campaign/Encounters.lua"));
        foreach (var floor in sources.Where(s => s.Extension == ".floor"))
            errors.Try(() => errors.Add(FloorValidator.FindUnknownBattles(new FloorDefinition(floor), encounters)));
        foreach (var data in sources.Where(s => s.TopFolder == "server" && s.Extension == ".json"))
            errors.Try(() => data.ReadData());
        errors.Try(library.Check);
        errors.Add(EffectImporter.FindMissingSounds(sources, library));
        var tables = errors.Try(() => TableReferenceCheck.Run(sources, library));
        var packed = errors.Try(() => ScenePackager.Pack(scenes, library).ToArray());
        errors.Throw();

        var language = LanguagePackBuilder.Make([.. resources.Where(LanguagePackBuilder.Includes)], library, key);
        resources.RemoveAll(LanguagePackBuilder.Includes);
        var records = UpdateRecordWriter.Make(sources, resources, library, key);
        results.Write([.. resources, .. language, .. tables!, .. records, .. packed!]);
        previousState = new BuildState(stamp, stamps);
        previousState.Write(output);
    }

    private SourceFile[] ReadSources()
    {
        var own = SourceFile.ReadAll(content).Where(s => s.TopFolder != Update).ToArray();
        var others = basis?.ReadSources().ExceptBy(own.Select(s => s.Path), s => s.Path) ?? [];
        return [.. own.Concat(others).OrderBy(s => s.Path, StringComparer.Ordinal)];
    }

    private static List<BuildProduct> PlanProducts(SourceFile[] sources) =>
    [
        .. Importers
            .SelectMany(i => i.PlanProducts([.. sources.Where(s => i.Folders.Contains(s.TopFolder))]))
            .OrderBy(p => p.Name, StringComparer.Ordinal),
    ];

    private byte[] BuildOrReuse(BuildProduct product, string stamp) =>
        ReadUnchanged(product.Name, stamp) ?? basis?.ReadUnchanged(product.Name, stamp) ?? product.Make();

    /// <summary>A result of the last build, if it was made from the same.</summary>
    private byte[]? ReadUnchanged(string name, string stamp) =>
        previousState.Products.GetValueOrDefault(name) == stamp ? results.Read(name) : null;
}
