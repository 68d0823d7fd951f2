using Engine;

namespace GameHost;

/// <summary>The look of a figure that a screen shows.</summary>
public sealed class ShaderColorController_Show : Component
{
    private Skin skin;

    /// <summary>Takes the light off its rim, whatever <paramref name="scale"/> says, and draws it in front.</summary>
    public void SetFresnelScale(int scale)
    {
        skin.SetFloat("_FresnelScale", 0f);
        skin.SetQueue(Skin.FrontQueue);
    }

    protected override void OnCreate() => skin = new Skin(Owner);
}
