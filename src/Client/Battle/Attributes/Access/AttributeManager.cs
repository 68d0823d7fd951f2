using Engine;

namespace GameHost;

/// <summary>
/// Those of a soldier's values that have a scale, a limit or a consequence. "Get" reads, "Set" stores and "Update" adds. It keeps
/// nothing: all values stand in his record, where the battle itself reads and writes the plain ones, such as unit.MaxHp.
/// Every hit and every heal goes through <see cref="UpdateHp"/>.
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
        if (mUnit is { m_lifeTime: > 0f, m_Pause: false } && (!mUnit.UnitIsDead() || mUnit.Suppress()))
            UpdateLifeTime();
    }

    /// <summary>His race decides it; the flag is only kept for the scripts.</summary>
    public bool GetBossTroop() => mUnit.m_Race == BossRace;

    /// <summary>Shares are kept as whole hundredths: 0.155 reads back as 0.15.</summary>
    private static int Hundredths(float value) => (int)(value * 100f);

    private static float FromHundredths(int stored) => stored * 0.01f;
}
