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
        new PictureImporter(),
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
    private static readonly HashSet<string> Areas = [.. Importers.SelectMany(i => i.Areas), "scenes", "package", "server", ""];

    private readonly OutputFolder results = new(output);
    private readonly UpdateKey key = basis?.key ?? new UpdateKey(output);
    private BuildState last = BuildState.Read(output);

    /// <summary>
    /// Makes the package, and in the folder "update" of the results what the update server offers for it. False when nothing had
    /// changed.
    /// </summary>
    /// <exception cref="FaultyContentException">Sources cannot be used.</exception>
    public static bool RunWithUpdate(string content, string output)
    {
        using var turn = OutputFolder.Lock(output);
        var package = new ContentBuild(content, output);
        return package.Run() | new ContentBuild($"{content}/{Update}", $"{output}/{Update}", package).Run();
    }

    /// <summary>False when nothing had changed.</summary>
    /// <exception cref="FaultyContentException">Sources cannot be used.</exception>
    public bool Run()
    {
        var sources = ReadSources();
        var stamp = BuildState.StampOf(sources, typeof(Asset), typeof(ResManager.AssetInfo));
        if (stamp == last.Stamp)
            return false;
        var faults = new FaultList();
        faults.Try(() => Build(sources, stamp, faults));
        faults.Throw();
        return true;
    }

    private void Build(SourceFile[] sources, string stamp, FaultList faults)
    {
        faults.Add(sources.Where(s => !Areas.Contains(s.Area)).Select(s => $"{s.Place}(1): nothing is made of the files in this folder"));
        var products = Plan(sources);
        var stamps = products.ToDictionary(p => p.Name, p => BuildState.StampOf(p.Sources));
        var made = products.AsParallel().AsOrdered()
            .Select(p => (Product: p, Content: faults.Try(() => MakeOrKeep(p, stamps[p.Name]))))
            .ToArray().ToLookup(p => p.Content is not null);
        var resources = made[true].Select(p => new GameFile(GameFile.Resources, p.Product.Name, p.Content!)).ToList();

        var scenes = sources.Where(s => s.Area == "scenes").ToList();
        var library = new AssetLibrary(made[false].SelectMany(p => p.Product.Sources).Select(s => s.Name));
        foreach (var bundle in resources.Where(r => r.IsBundle))
            library.Add(bundle);
        foreach (var scene in scenes)
            library.Add("scenes", $"Assets/{scene.Path}", scene.Read());
        var encounters = new SourceText(sources.Where(s => s.Path == "lua/Campaign/Encounters.lua"));
        foreach (var floor in sources.Where(s => s.Extension == ".floor"))
            faults.Try(() => FloorCheck.Names(new Floor(floor), encounters, library));
        faults.Try(library.Check);
        var tables = faults.Try(() => TableCheck.Run(sources, library));
        var packed = faults.Try(() => SceneSources.Pack(scenes, library).ToArray());
        faults.Throw();

        var language = LanguagePack.Make([.. resources.Where(LanguagePack.Takes)], library, key);
        resources.RemoveAll(LanguagePack.Takes);
        var records = UpdateRecords.Make(sources, resources, library, key);
        results.Write([.. resources, .. language, .. tables!, .. records, .. packed!]);
        last = new BuildState(stamp, stamps);
        last.Write(output);
    }

    private SourceFile[] ReadSources()
    {
        var own = SourceFile.ReadAll(content).Where(s => s.Area != Update).ToArray();
        var others = basis?.ReadSources().ExceptBy(own.Select(s => s.Path), s => s.Path) ?? [];
        return [.. own.Concat(others).OrderBy(s => s.Path, StringComparer.Ordinal)];
    }

    private static List<Product> Plan(SourceFile[] sources) =>
    [
        .. Importers
            .SelectMany(i => i.Plan([.. sources.Where(s => i.Areas.Contains(s.Area))]))
            .OrderBy(p => p.Name, StringComparer.Ordinal),
    ];

    private byte[] MakeOrKeep(Product product, string stamp) =>
        Kept(product.Name, stamp) ?? basis?.Kept(product.Name, stamp) ?? product.Make();

    /// <summary>A result of the last build, if it was made from the same.</summary>
    private byte[]? Kept(string name, string stamp) => last.Products.GetValueOrDefault(name) == stamp ? results.Read(name) : null;
}
