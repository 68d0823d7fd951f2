using Engine;

namespace GameHost;

/// <summary>Part of a model's template. Creates the health bar together with the model, ready for when the model joins a battle.</summary>
public sealed class HpSliderPanel : Component
{
    /// <summary>Height and scale of a building's bar; 0 keeps the value of the bar's template.</summary>
    public float mHpHight, mHpScale;

    public UnitHpBar? HpBar { get; private set; }

    /// <summary>
    /// Creates the model's health bar, and hides it until it belongs to a soldier or building: models also appear outside of battles.
    /// </summary>
    protected override void OnCreate()
    {
        HpBar = UnitHpBar.FindOrCreate(Owner);
        HpBar?.Object.Active = false;
    }
}
