using System.Text.Json;
using GameHost;

namespace ContentBuilder;

/// <summary>
/// The battle's effects, all in one bundle: every effect of an ".effects" file becomes the template "Animation/effect/…" of its name,
/// unless that is a whole path, and every drawing a picture and a material for particles. Templates written by hand join them
/// as they are.
/// </summary>
internal sealed class EffectImporter : IImporter
{
    public const string Folder = "resources/Animation/effect";

    public IReadOnlyList<string> Folders => ["effects"];

    public IEnumerable<BuildProduct> PlanProducts(IReadOnlyList<SourceFile> files) =>
        files.Count == 0 ? [] : [BundleWriter.PlanBundle("battle-effects", files, () => Make(files))];

    /// <summary>Finds the sounds that effects name in vain.</summary>
    public static IEnumerable<string> FindMissingSounds(IEnumerable<SourceFile> sources, AssetLibrary library) =>
        from found in new SourceSearch(sources.Where(s => s.TopFolder == "effects" && s.Extension is ".effects" or ".part"))
            .Find(@"(?m)^\s*sound (?<name>[\w-]+)")
        let name = found.Match.Groups["name"].Value
        where !library.HasResource(SoundController.CommonResourcePath + name)
        select $"{found.Place}: there is no sound \"{name}\" in \"sounds/BattleAudio/Common\"";

    private static IEnumerable<(string Path, byte[] Content)> Make(IReadOnlyList<SourceFile> files)
    {
        var byKind = files.ToLookup(f => f.Extension);
        var images = byKind[".svg"].ToList();
        foreach (var (order, image) in images.Index())
        {
            // An order of its own keeps all particles of one picture together, so that they are drawn at once.
            var material = new { MainTexture = $"/{Folder}/pictures/{image.Name}.png", Blending = "Transparent", Order = order };
            yield return ($"Assets/{Folder}/pictures/{image.Name}.png", SvgImage.Read(image, image.Name, palette: "").ToPng());
            yield return ($"Assets/{Folder}/materials/{image.Name}.material", JsonSerializer.SerializeToUtf8Bytes(material));
        }
        foreach (var template in byKind[".template"])
            yield return ($"Assets/{Folder}/{template.Name}.template", template.Read());
        var effects = ErrorCollector.MakeAll(byKind[".effects"], f => EffectReader.Read(f, [.. byKind[".part"]], images));
        foreach (var (name, tree) in effects.SelectMany(ofFile => ofFile))
            yield return ($"Assets/{(name.Contains('/') ? "resources" : Folder)}/{name}.template",
                JsonSerializer.SerializeToUtf8Bytes(tree));
    }
}
