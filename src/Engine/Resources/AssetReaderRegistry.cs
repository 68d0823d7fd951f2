namespace Engine;

/// <summary>
/// Readers for the files in a bundle, by file extension. One file can contain several assets: an image is a texture and a sprite, a model
/// is a template and its parts. The caller selects one by type. Readers run on any thread and must not use the scene.
/// </summary>
public static class AssetReaderRegistry
{
    private static readonly Dictionary<string, Func<BundledAssetFile, Asset[]>> Readers = new(StringComparer.OrdinalIgnoreCase)
    {
        [".png"] = ImageCodec.Read,
        [".jpg"] = ImageCodec.Read,
        [".wav"] = file => [WavReader.Read(file.Bytes)],
        [".ttf"] = FontAssetReader.ReadFace,
        [".ttc"] = FontAssetReader.ReadFace,
        [".otf"] = FontAssetReader.ReadFace,
        [".font"] = FontAssetReader.ReadFont,
        [".material"] = file => [MaterialReader.Read(file)],
        [".template"] = file => [TemplateReader.ReadTemplate(file)],
        [".scene"] = file => [SceneAssetReader.Read(file)],
        [".glb"] = GltfTemplateLoader.Read,
        [".controller"] = file => [AnimatorController.Read(file.Path, file.Bytes)],
        [".terrain"] = file => [TerrainTileSerializer.Read(file.Bytes)],
        [".tree"] = file => [BehaviourTreeAsset.Read(file.Path, file.Bytes)],
    };

    /// <summary>
    /// Reads all assets of a file by the reader for its extension; a file with an unknown one becomes a <see cref="TextAsset"/>. Assets
    /// without a name get that of the file.
    /// </summary>
    public static Asset[] Read(BundledAssetFile file)
    {
        var assets = Readers.TryGetValue(Path.GetExtension(file.Path), out var read) ? read(file) : [new TextAsset(file.Bytes)];
        foreach (var asset in assets)
            if (asset.Name.Length == 0)
                asset.Name = file.Name;
        return assets;
    }
}
