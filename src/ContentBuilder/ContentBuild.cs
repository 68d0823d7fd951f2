using Engine;

namespace ContentBuilder;

/// <summary>
/// Turns the content folder into the game's installed package. Nothing is written before all sources were found to be good, and
/// only what changed since the last build is made again.
/// </summary>
public sealed class ContentBuild(string content, string output)
{
    private static readonly IImporter[] Importers =
    [
        new AssetImporter(),
        new ScriptImporter(),
        new FileImporter(),
        new FontImporter(),
        new InterfaceImporter(),
        new PictureImporter(),
        new FigureImporter(),
        new SoundImporter(),
    ];

    /// <summary>
    /// What no importer takes: folders of which something is made only when all the rest is known, the servers' data, and the notes
    /// beside the folders.
    /// </summary>
    private static readonly string[] OwnAreas = ["scenes", "package", "server", ""];

    private readonly OutputFolder results = new(output);
    private readonly BuildState last = BuildState.Read(output);

    /// <summary>False when nothing had changed.</summary>
    /// <exception cref="FaultyContentException">Sources cannot be used.</exception>
    public bool Run()
    {
        var sources = SourceFile.ReadAll(content);
        var stamp = BuildState.StampOf(sources, typeof(ContentBuild), typeof(Asset), typeof(ResManager.AssetInfo));
        if (stamp == last.Stamp)
            return false;
        try
        {
            Build(sources, stamp);
        }
        catch (DataException fault)
        {
            throw new FaultyContentException([fault.Message]);
        }
        catch (AggregateException faults) when (faults.Flatten().InnerExceptions.All(f => f is DataException or FaultyContentException))
        {
            throw new FaultyContentException(faults.Flatten().InnerExceptions.Select(f => f.Message));
        }
        return true;
    }

    private void Build(SourceFile[] sources, string stamp)
    {
        var products = Plan(sources);
        var stamps = products.ToDictionary(p => p.Name, p => BuildState.StampOf(p.Sources, typeof(ContentBuild)));
        var resources = products.AsParallel().AsOrdered()
            .Select(p => new GameFile(GameFile.Resources, p.Name, MakeOrKeep(p, stamps[p.Name])))
            .ToList();

        var scenes = sources.Where(s => s.Area == "scenes").ToList();
        var library = new AssetLibrary();
        foreach (var bundle in resources.Where(r => r.IsBundle))
            library.Add(bundle);
        foreach (var scene in scenes)
            library.Add("scenes", $"Assets/{scene.Path}", scene.Read());
        library.Check();
        TableCheck.Run(sources, library);

        results.Write([.. resources, .. UpdateRecords.Make(sources, resources, library), .. SceneSources.Pack(scenes, library)]);
        new BuildState(stamp, stamps).Write(output);
    }

    private static List<Product> Plan(SourceFile[] sources)
    {
        var known = Importers.SelectMany(i => i.Areas).Concat(OwnAreas);
        if (sources.FirstOrDefault(s => !known.Contains(s.Area)) is { } stray)
            throw new DataException(stray.Place, 1, "nothing is made of the files in this folder");
        return [.. Importers
            .SelectMany(i => i.Plan([.. sources.Where(s => i.Areas.Contains(s.Area))]))
            .OrderBy(p => p.Name, StringComparer.Ordinal)];
    }

    private byte[] MakeOrKeep(Product product, string stamp) =>
        last.Products.GetValueOrDefault(product.Name) == stamp && results.Read(product.Name) is { } kept ? kept : product.Make();
}
