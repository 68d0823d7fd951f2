using Engine;

namespace GameHost;

/// <summary>His size, his ranges and his speed.</summary>
public sealed partial class AttributeManager
{
    private const string ShadowPart = "yinying";
    private const float MinSpeed = 1f;

    // The speed after slows and hastes. It is stored as it comes, and never reads below the least.
    public float GetSpeed_Update() => Math.Max(mUnit.m_Speed_Update, MinSpeed);
    public void UpdateSpeed(float speed) => mUnit.m_Speed_Update = speed;

    public void SetSpeed(float speed, float maxSpeed)
    {
        mUnit.m_Speed = mUnit.m_Speed_Update = Math.Max(speed, MinSpeed);
        mUnit.m_maxSpeed = Math.Max(maxSpeed, MinSpeed);
    }

    /// <summary>The attack distance is not taken: his common attack decides it.</summary>
    public void SetUnitRHAGP(float radius, float height, float attackDis, float guardDis, int proportion) =>
        (mUnit.m_radius, mUnit.m_height, mUnit.m_guardDistance, mUnit.m_Proportion) = (radius, height, guardDis, proportion);

    public void UpdateUnitNavRadius(float nRadius) => mUnit.GetProvider<UnitNavMeshController>()?.Radius = nRadius;

    /// <summary>False when he has no shadow of his own.</summary>
    public bool Hideshadow(bool value)
    {
        if (Owner.Child(ShadowPart) is not { } shadow)
            return false;
        shadow.Get<SpriteRenderer>()?.Enabled = !value;
        return true;
    }
}
