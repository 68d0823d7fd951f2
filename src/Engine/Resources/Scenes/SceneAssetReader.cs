namespace Engine;

/// <summary>
/// Reads a scene file: { "number": 1, "look": { … }, "objects": [ … ] }, with objects as in templates.
/// The game loads scenes by their numbers.
/// </summary>
internal static class SceneAssetReader
{
    public static SceneAsset Read(BundledAssetFile file)
    {
        var data = DataFileNode.Parse(file.Path, file.Bytes);
        if (data.Items.FirstOrDefault(i => i.Key is not ("number" or "look" or "objects")) is { } unknown)
            throw unknown.Error($"a scene has no \"{unknown.Key}\"");
        var environment = data.Find("look")?.Read<SceneEnvironment>() ?? new SceneEnvironment();
        return new SceneAsset(environment, new TemplateReader(file).ReadTrees(data["objects"].Items));
    }
}
