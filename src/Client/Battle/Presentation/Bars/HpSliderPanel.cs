using Engine;

namespace GameHost;

/// <summary>On a model's template: gives the model its bar when it is made, so that it is ready when the model joins a battle.</summary>
public sealed class HpSliderPanel : Component
{
    /// <summary>Of a building's bar; 0 leaves it as its own template says.</summary>
    public float mHpHight, mHpScale;

    public HpBarParts? Parts { get; private set; }

    protected override void OnCreate() => Parts = HpBarParts.Below(Owner);
}
