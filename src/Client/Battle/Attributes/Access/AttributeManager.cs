using Engine;

namespace GameHost;

/// <summary>
/// The way to one soldier's attributes, for the battle and for the scripts. It keeps nothing: the values stand in his record, and
/// this class knows their scales, their limits and what follows from a change. "Get" reads, "Set" stores and "Update" adds.
/// Every hit and every heal goes through <see cref="UpdateHp"/>.
/// </summary>
public sealed partial class AttributeManager : Component
{
    public bool log;

    public CUnit mUnit { get; private set; } = null!;

    private BattlefieldLogic? Battlefield => mUnit.BFLogic;

    protected override void OnCreate() => mUnit = Owner.Get<CUnit>()!;

    protected override void OnFixedStep()
    {
        if (mUnit is { m_lifeTime: > 0f, m_Pause: false } && (!UnitIsDead() || Suppress()))
            UpdateLifeTime();
    }

    /// <summary>Shares are kept as whole hundredths: 0.155 reads back as 0.15.</summary>
    private static int Hundredths(float value) => (int)(value * 100f);

    private static float FromHundredths(int stored) => stored * 0.01f;
}
