using Engine;

namespace GameHost;

/// <summary>Appearance of a figure on a screen of the interface.</summary>
public sealed class ShaderColorController_Show : Component
{
    private FigureMaterials figureMaterials;

    /// <summary>Removes the highlight at the figure's edges and draws it in front. <paramref name="scale"/> is ignored.</summary>
    public void SetFresnelScale(int scale)
    {
        figureMaterials.SetFloat("_FresnelScale", 0f);
        figureMaterials.SetQueue(FigureMaterials.FrontQueue);
    }

    protected override void OnCreate() => figureMaterials = new FigureMaterials(Owner);
}
