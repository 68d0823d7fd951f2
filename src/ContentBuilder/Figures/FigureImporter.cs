using System.Text.Json;
using Engine;

namespace ContentBuilder;

/// <summary>
/// Figures: "figures/Monster/footman.figure" becomes the model "Assets/resources/Model/Monster/footman.glb". The files of a folder
/// share a bundle; ".part" files hold what several figures include. Soldiers and heroes also get a portrait,
/// "other/portraits/footman.png", one in the enemy's colour in "other/portraits/enemy", and two templates: "Model/Soldier/footman" for
/// battles and "Model/Recruit/footman" for recruiting.
/// </summary>
internal sealed class FigureImporter : IContentImporter
{
    private const string Soldiers = "figures/Monster";

    /// <summary>Path of the template with the components that every soldier's figure gets for battles, in addition to its model.</summary>
    private const string BattleTemplate = $"{Soldiers}/outfit.template";

    /// <summary>Path of the template with the components that every soldier's figure gets for the scene that shows recruits.</summary>
    private const string RecruitTemplate = $"{Soldiers}/recruit.template";

    private const string TrailMaterial = "/resources/Animation/effect/materials/line.material";

    private static readonly (string Folder, Color Team)[] Sides =
        [("other/portraits", Color.Parse("#3f86dc")), ("other/portraits/enemy", Color.Parse("#dc4630"))];

    public IReadOnlyList<string> Folders => ["figures"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files)
    {
        var library = files.Where(f => f.Extension == ".part").ToArray();
        var models = files
            .Where(f => f.Extension is ".figure" or ".controller" or ".template" or ".material")
            .GroupBy(f => f.Folder)
            .Select(folder => AssetBundleWriter.PlanBundle(
                folder.Key, [.. library, .. folder], () => ErrorCollector.ConvertAll(folder, f => Make(f, library))));
        var soldiers = files.Where(f => f.Extension == ".figure" && f.Folder == Soldiers).ToArray();
        var portraits =
            from side in Sides
            from f in soldiers
            select new BuildRule($"{side.Folder}/{f.Name}.png", [.. library, f],
                () => PortraitRenderer.Draw(ReadSoldier(f, library), side.Team));
        var outfit = files.Where(f => f.Path == BattleTemplate)
            .Select(f => AssetBundleWriter.PlanBundle(
                "figures/Soldier", [f, .. library, .. soldiers],
                () => ErrorCollector.ConvertAll(soldiers, soldier => CreateSoldierTemplate(soldier, library))));
        var recruits = files.Where(f => f.Path == RecruitTemplate)
            .Select(f => AssetBundleWriter.PlanBundle(
                "figures/Recruit", [f, .. soldiers], () => [.. soldiers.Select(CreateFigureTemplate)]));
        return models.Concat(portraits).Concat(outfit).Concat(recruits);
    }

    private static FigureDefinition ReadSoldier(SourceFile file, SourceFile[] library)
    {
        var figure = FigureDefinitionReader.Read(file, library);
        return figure.Nodes.Exists(node => node.Parts.Count > 0)
            ? figure
            : throw new DataFileFormatException(file.DisplayPath, 1, "a figure needs a \"part\"");
    }

    private static (string Path, byte[] Content) CreateFigureTemplate(SourceFile soldier) =>
        ($"Assets/resources/Model/Recruit/{soldier.Name}.template",
            JsonSerializer.SerializeToUtf8Bytes(new { template = MergeTemplates(soldier, RecruitTemplate) }));

    private static string[] MergeTemplates(SourceFile soldier, string addition) =>
        [$"/{ResourceOf(Path.ChangeExtension(soldier.Path, ".glb"))}", $"/{ResourceOf(addition)}"];

    private static (string Path, byte[] Content) CreateSoldierTemplate(SourceFile soldier, SourceFile[] library)
    {
        var children = CreateTrailObjects(null, FigureDefinitionReader.Read(soldier, library));
        var template = JsonSerializer.SerializeToUtf8Bytes(new { template = MergeTemplates(soldier, BattleTemplate), children });
        return ($"Assets/resources/Model/Soldier/{soldier.Name}.template", template);
    }

    /// <summary>
    /// Returns the template's objects that add weapon trails to the nodes below <paramref name="parent"/>, or to all nodes of the figure if
    /// it is null. Nodes without a trail on or below them are left out.
    /// </summary>
    private static object[] CreateTrailObjects(FigureNode? parent, FigureDefinition figure) =>
    [
        .. from node in figure.Nodes
           where node.Parent == parent
           let children = CreateTrailObjects(node, figure)
           where children.Length > 0 || node.Trail is not null
           let components = node.Trail is { } definition ? [ComponentOf(definition)] : Array.Empty<object>()
           select new { name = node.ShortName, components, children },
    ];

    private static object ComponentOf(FigureWeaponTrailDefinition definition) => new
    {
        @class = nameof(TrailRenderer),
        Enabled = false,
        SharedMaterial = TrailMaterial,
        Edge = new[] { definition.Edge.X, definition.Edge.Y, definition.Edge.Z },
        definition.Color,
    };

    private static string ResourceOf(string source) => $"resources/Model/{source["figures/".Length..]}";

    private static (string Path, byte[] Content) Make(SourceFile file, SourceFile[] library)
    {
        var path = $"Assets/{ResourceOf(file.Path)}";
        return file.Extension == ".figure"
            ? (Path.ChangeExtension(path, ".glb"), FigureGltfWriter.Write(file.Name, FigureDefinitionReader.Read(file, library)))
            : (path, file.Read());
    }
}
