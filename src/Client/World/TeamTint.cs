using Engine;

namespace GameHost;

/// <summary>Tints all models below the object in the colour of one side.</summary>
public sealed class TeamTint : Component
{
    public Color Color { get; set; } = Color.White;

    protected override void OnCreate()
    {
        var material = new Material();
        material.SetColor("_TeamColor", Color);
        foreach (var figure in Owner.Subtree().Select(o => o.Get<ModelRenderer>()).OfType<ModelRenderer>())
            figure.SharedMaterial = material;
    }
}
