using Engine;

namespace GameHost;

/// <summary>
/// A unit's values that have a scale, a limit or side effects. "Get" methods read, "Set" methods store and "Update" methods add. The values
/// themselves are fields of the unit, where C# code accesses the plain ones directly, such as unit.MaxHp. Every hit and every heal goes
/// through <see cref="UpdateHp"/>.
/// </summary>
public sealed partial class AttributeManager : Component
{
    private const int BossRace = 99;

    public bool log;

    public CUnit mUnit { get; private set; } = null!;

    private BattlefieldLogic? Battlefield => mUnit.BFLogic;

    protected override void OnCreate() => mUnit = Owner.Get<CUnit>()!;

    protected override void OnFixedStep()
    {
        if (mUnit is { m_lifeTime: > 0f, m_Pause: false, BFLogic.IsFighting: true } && (!mUnit.UnitIsDead() || mUnit.Suppress()))
            UpdateLifeTime();
    }

    /// <summary>Whether the unit is a boss. Its race determines this; the stored flag exists only for scripts.</summary>
    public bool GetBossTroop() => mUnit.m_Race == BossRace;

    /// <summary>
    /// Converts a fraction to whole hundredths, the form in which it is stored. Further decimals are lost: 0.155 is read back as 0.15.
    /// </summary>
    private static int Hundredths(float value) => (int)(value * 100f);

    private static float FromHundredths(int stored) => stored * 0.01f;
}
