using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>What flies: an arrow, a bolt or a summoned flyer.</summary>
public sealed partial class CProjectile : Component
{
    public bool mIsAddRadius;
    public float mAddRadiusValue, mMaxRadius, mAddRadiusTime;

    /// <summary>Sends a shot at a soldier; null when he or the sender is gone.</summary>
    public static CProjectile? Shoot(in Shot shot, CUnit sender, CUnit? target, in Payload payload) => throw new NotImplementedException();

    /// <summary>Sends a soldier's summoned flyer straight ahead.</summary>
    public static CProjectile? Release(CUnit sender, SummonedObject flyer, string? name, int nIndex) => throw new NotImplementedException();

    /// <summary>Sends a soldier's summoned flyer from the head of <paramref name="from"/> to a point.</summary>
    public static CProjectile? Release(
        CUnit sender, SummonedObject flyer, string? name, int nIndex, CUnit from, Vector3 to) => throw new NotImplementedException();

    public static CProjectile? Release(CHero sender, SummonedObject flyer, string? name, int nIndex, Vector3 at) =>
        throw new NotImplementedException();

    public static CProjectile? Release(CAmbush sender, SummonedObject flyer, string? name, int nIndex, Vector3 at) =>
        throw new NotImplementedException();

    /// <summary>Sends a commander's flyer from behind his line through <paramref name="at"/>, in one of the lanes beside it.</summary>
    public static CProjectile? CreateOneAggressor(
        CHero hero, Vector3 at, SummonedObject flyer, string? name, int lane, float space, BattleSkillInfo skill) =>
        throw new NotImplementedException();

    /// <summary>Shows a missile in somebody's hand until <see cref="BreakIn"/>.</summary>
    public static CProjectile? Hold(string? look, SceneObject? hand) => throw new NotImplementedException();

    public void SetPause(bool iPause) => throw new NotImplementedException();

    public void SetSkip(bool nSkip) => throw new NotImplementedException();

    public void SetLayer(int layer) => throw new NotImplementedException();

    public void BreakIn() => throw new NotImplementedException();

    public bool OnDestroySelf() => throw new NotImplementedException();
}
