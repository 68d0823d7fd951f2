namespace Engine;

/// <summary>
/// Reads a material from a data file. Keys are members of <see cref="Material"/>, or shader properties if they begin with "_": { "Color":
/// "#ffcc00", "MainTexture": "gold.png", "_Cutoff": 0.5 }
/// </summary>
internal static class MaterialReader
{
    public static Material Read(BundledAssetFile file)
    {
        var material = new Material();
        foreach (var item in DataFileNode.Parse(file.Path, file.Bytes).Items)
        {
            if (item.Key.StartsWith('_'))
                SetProperty(material, item, file);
            else
                item.SetMemberOf(material, file.Find);
        }
        return material;
    }

    private static void SetProperty(Material material, DataFileNode item, BundledAssetFile file)
    {
        if (item.Kind == DataFileNodeKind.Text && !item.Text.StartsWith('#'))
            material.SetTexture(item.Key, file.Find(item, typeof(Texture)) as Texture);
        else if (item.Kind == DataFileNodeKind.Text)
            material.SetColor(item.Key, item.Read<Color>());
        else if (item.Kind == DataFileNodeKind.List)
            material.SetVector(item.Key, item.Read<System.Numerics.Vector4>());
        else
            material.SetFloat(item.Key, item.Number);
    }
}
