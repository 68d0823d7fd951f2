using Engine;

namespace GameHost;

/// <summary>Appearance of a figure on a screen of the interface.</summary>
public sealed class ShaderColorController_Show : Component
{
    private FigureMaterialSetter setter;

    /// <summary>Removes the highlight at the figure's edges and draws it in front. <paramref name="scale"/> is ignored.</summary>
    public void SetFresnelScale(int scale)
    {
        setter.SetFloat("_FresnelScale", 0f);
        setter.SetQueue(FigureMaterialSetter.FrontQueue);
    }

    protected override void OnCreate() => setter = new FigureMaterialSetter(Owner);
}
