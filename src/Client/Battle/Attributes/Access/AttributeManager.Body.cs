using Engine;

namespace GameHost;

/// <summary>Size, ranges and speed.</summary>
public sealed partial class AttributeManager
{
    private const string ShadowPart = "yinying";
    private const float MinSpeed = 1f;

    /// <summary>Movement speed including slows and boosts. The stored value can be lower than the minimum that this returns.</summary>
    public float GetSpeed_Update() => Math.Max(mUnit.m_Speed_Update, MinSpeed);

    public void SetSpeed(float speed, float maxSpeed)
    {
        mUnit.m_Speed = mUnit.m_Speed_Update = Math.Max(speed, MinSpeed);
        mUnit.m_maxSpeed = Math.Max(maxSpeed, MinSpeed);
    }

    /// <summary>
    /// Sets radius, height, guard distance and proportion. Ignores the attack distance, which the common attack determines.
    /// </summary>
    public void SetUnitRHAGP(float radius, float height, float attackDis, float guardDis, int proportion)
    {
        mUnit.m_radius = radius;
        mUnit.m_height = height;
        mUnit.m_guardDistance = guardDis;
        mUnit.m_Proportion = proportion;
    }

    public void UpdateUnitNavRadius(float nRadius) => mUnit.GetProvider<UnitNavMeshController>()?.Radius = nRadius;

    /// <summary>Hides or shows the unit's shadow. Returns false if the unit has none.</summary>
    public bool Hideshadow(bool value)
    {
        if (Owner.Child(ShadowPart) is not { } shadow)
            return false;
        shadow.Get<SpriteRenderer>()?.Enabled = !value;
        return true;
    }
}
