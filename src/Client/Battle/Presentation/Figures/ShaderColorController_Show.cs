using Engine;

namespace GameHost;

/// <summary>The look of a figure that a screen shows.</summary>
public sealed class ShaderColorController_Show : Component
{
    private FigureMaterials figureMaterials;

    /// <summary>Takes the light off its rim, whatever <paramref name="scale"/> says, and draws it in front.</summary>
    public void SetFresnelScale(int scale)
    {
        figureMaterials.SetFloat("_FresnelScale", 0f);
        figureMaterials.SetQueue(FigureMaterials.FrontQueue);
    }

    protected override void OnCreate() => figureMaterials = new FigureMaterials(Owner);
}
