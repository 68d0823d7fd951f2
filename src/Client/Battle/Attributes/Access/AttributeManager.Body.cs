using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>His size, his ranges and his speed.</summary>
public sealed partial class AttributeManager
{
    private const string ShadowPart = "yinying";
    private const float LeastSpeed = 1f;

    public float GetRadius() => mUnit.m_radius;
    public void SetRadius(float value) => mUnit.m_radius = value;
    public float GetUnitHeight() => mUnit.m_height;
    public void SetUnitHeight(float value) => mUnit.m_height = value;
    public float GetHpHeight() => mUnit.m_hpHeight;
    public void SetHpHeight(float value) => mUnit.m_hpHeight = value;
    public float GetCollisionRadius() => mUnit.m_collisionRadius;
    public void SetCollisionRadius(float value) => mUnit.m_collisionRadius = value;
    public int GetMoveCollision() => mUnit.m_moveCollision;
    public void SetMoveCollision(int value) => mUnit.m_moveCollision = value;
    public int GetStopCollision() => mUnit.m_stopCollision;
    public void SetStopCollision(int value) => mUnit.m_stopCollision = value;

    public float GetAttackDistance() => mUnit.m_attackDistance;
    public void SetAttackDistance(float value) => mUnit.m_attackDistance = value;

    public float GetSpeed() => mUnit.m_Speed;

    // The speed after slows and hastes. It is stored as it comes, and never reads below the least.
    public float GetSpeed_Update() => Math.Max(mUnit.m_Speed_Update, LeastSpeed);
    public void UpdateSpeed(float speed) => mUnit.m_Speed_Update = speed;

    public void SetSpeed(float speed, float maxSpeed)
    {
        mUnit.m_Speed = mUnit.m_Speed_Update = Math.Max(speed, LeastSpeed);
        mUnit.m_maxSpeed = Math.Max(maxSpeed, LeastSpeed);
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
