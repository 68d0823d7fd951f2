/*
 * Parses a scene file and builds a Scene from its look and its root objects, which TemplateFile
 * reads in file order.
 */
namespace Engine;

/// <summary>Reads a scene: { "look": { … }, "objects": [ … ] }, with objects as in templates.</summary>
internal static class SceneFile
{
    public static Scene Read(AssetFile file)
    {
        var data = DataNode.Parse(file.Path, file.Bytes);
        // Without this check, a misspelt key such as "lok" would silently give the default look.
        if (data.Items.FirstOrDefault(i => i.Key is not ("look" or "objects")) is { } unknown)
            throw unknown.Error($"a scene has no \"{unknown.Key}\"");
        var look = data.Find("look")?.Read<SceneLook>() ?? new SceneLook();
        return new Scene(look, [.. data["objects"].Items.Select(o => TemplateFile.ReadNode(o, file, layer: 0))]);
    }
}
