using System.Text.Json;
using GameHost;

namespace ContentBuilder;

/// <summary>
/// The visual effects of battles, in one bundle. Each effect in an ".effects" file becomes a template in "Animation/effect", or at its own
/// path if its name is one. Each SVG image becomes a texture and a particle material. Templates written by hand are added unchanged.
/// </summary>
internal sealed class VisualEffectImporter : IContentImporter
{
    public const string Folder = "resources/Animation/effect";

    public IReadOnlyList<string> Folders => ["effects"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files) =>
        files.Where(file => file.Extension is ".effects" or ".part" or ".svg" or ".template").ToArray() is [_, ..] used
            ? [AssetBundleWriter.PlanBundle("battle-effects", used, () => Make(used))]
            : [];

    /// <summary>Returns an error message for each reference to a missing sound in the definitions of effects.</summary>
    public static IEnumerable<string> FindMissingSounds(IEnumerable<SourceFile> sources, BuiltAssetIndex index) =>
        from found in new SourceTextSearch(sources.Where(s => s.TopFolder == "effects" && s.Extension is ".effects" or ".part"))
            .Find(@"(?m)^\s*sound (?<name>[\w-]+)")
        let name = found.Match.Groups["name"].Value
        where !index.HasResource(SoundController.CommonResourcePath + name)
        select $"{found.Location}: there is no sound \"{name}\" in \"sounds/BattleAudio/Common\"";

    private static IEnumerable<(string Path, byte[] Content)> Make(IReadOnlyList<SourceFile> files)
    {
        var byKind = files.ToLookup(f => f.Extension);
        var images = byKind[".svg"].ToList();
        foreach (var (order, image) in images.Index())
        {
            // A separate order for each material keeps its particles together, so that they are drawn in one call.
            var material = new { MainTexture = $"/{Folder}/pictures/{image.Name}.png", Blending = "Transparent", Order = order };
            yield return ($"Assets/{Folder}/pictures/{image.Name}.png", RasterizedSvgImage.Read(image, image.Name, palette: "").ToPng());
            yield return ($"Assets/{Folder}/materials/{image.Name}.material", JsonSerializer.SerializeToUtf8Bytes(material));
        }
        foreach (var template in byKind[".template"])
            yield return ($"Assets/{Folder}/{template.Name}.template", template.Read());
        var effects = ErrorCollector
            .ConvertAll(byKind[".effects"], f => VisualEffectDefinitionReader.Read(f, [.. byKind[".part"]], images))
            .SelectMany(ofFile => ofFile).ToArray();
        ThrowIfAnyIsDefinedTwice(
        [
            .. byKind[".template"].Select(template => (template.Name, $"{template.DisplayPath}(1)")),
            .. effects.Select(effect => (effect.Name, effect.FirstLine.Location)),
        ]);
        foreach (var (name, tree, _) in effects)
            yield return ($"Assets/{(name.Contains('/') ? "resources" : Folder)}/{name}.template",
                JsonSerializer.SerializeToUtf8Bytes(tree));
    }

    /// <summary>Reports each effect that is defined twice at both places, since either can be the mistake.</summary>
    private static void ThrowIfAnyIsDefinedTwice(IEnumerable<(string Name, string Location)> effects)
    {
        string[] errors =
        [
            .. from same in effects.GroupBy(effect => effect.Name, StringComparer.OrdinalIgnoreCase)
               from effect in same
               from other in same
               where other != effect
               select $"{effect.Location}: the effect \"{effect.Name}\" is also defined in {other.Location}",
        ];
        if (errors.Length > 0)
            throw new InvalidContentException(errors);
    }
}
