namespace Engine;

/// <summary>
/// What becomes of a file in a bundle, by its extension. One file can give several assets: a picture is a texture and a sprite,
/// a model a template and its parts; the loader takes the first of the type that is asked for. Readers run on any thread and do
/// not touch the scene.
/// </summary>
public static class AssetFileTypes
{
    private static readonly Dictionary<string, Func<AssetFile, Asset[]>> Readers = new(StringComparer.OrdinalIgnoreCase)
    {
        [".png"] = ImageFile.Read,
        [".jpg"] = ImageFile.Read,
        [".wav"] = file => [SoundFile.Read(file.Bytes)],
        [".ttf"] = FontFile.ReadFace,
        [".ttc"] = FontFile.ReadFace,
        [".otf"] = FontFile.ReadFace,
        [".font"] = FontFile.ReadFont,
        [".material"] = file => [MaterialFile.Read(file)],
        [".template"] = file => [TemplateReader.ReadTemplate(file)],
        [".scene"] = file => [SceneFile.Read(file)],
        [".glb"] = ModelFile.Read,
        [".controller"] = file => [AnimatorController.Read(file.Path, file.Bytes)],
        [".terrain"] = file => [TerrainFile.Read(file.Bytes)],
        [".tree"] = file => [BehaviourPlan.Read(file.Path, file.Bytes)],
    };

    /// <summary>The assets of a file, named after it. A file of an unknown kind is a text.</summary>
    public static Asset[] Read(AssetFile file)
    {
        var assets = Readers.TryGetValue(Path.GetExtension(file.Path), out var read) ? read(file) : [new TextAsset(file.Bytes)];
        foreach (var asset in assets)
            if (asset.Name.Length == 0)
                asset.Name = file.Name;
        return assets;
    }
}
