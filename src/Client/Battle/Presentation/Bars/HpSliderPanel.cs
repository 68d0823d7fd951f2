using Engine;

namespace GameHost;

/// <summary>On a model's template: gives the model its bar when it is made, so that it is ready when the model joins a battle.</summary>
public sealed class HpSliderPanel : Component
{
    /// <summary>Of a building's bar; 0 leaves it as its own template says.</summary>
    public float mHpHight, mHpScale;

    public HpBarComponents? Parts { get; private set; }

    /// <summary>The bar is hidden until it has somebody's health to show: a model also stands on stages and screens.</summary>
    protected override void OnCreate()
    {
        Parts = HpBarComponents.FindOrCreate(Owner);
        Parts?.Object.Active = false;
    }
}
