using Engine;

namespace GameHost;

/// <summary>The energy of the hero's skill. It grows with time and with the losses of both sides, and each cast needs more of it.</summary>
public sealed partial class CHero
{
    private GodSkillsChargedData charging = new();
    private int energyMax;
    private float energy;
    private int charges;

    /// <summary>He has a hero's skill.</summary>
    private bool needsCharge;

    private bool IsCharged => GetEnergyProgress() >= 1f;

    /// <summary>0 to 1. Where the map has no rules for energy it stays 0.</summary>
    public float GetEnergyProgress() => energyMax > 0 ? energy / energyMax : 0f;

    /// <summary>Whether any cast is left in this battle.</summary>
    public bool GetIsCanUseGodSkill() => charges < charging.mMaxChargedCount;

    /// <summary>A soldier's HP have changed. What a hero's skill, a trap or the army takes charges nothing.</summary>
    public void DamageCallback(int sid, int hpOffset, int damageCamp, CUnit? sender, CHero? hero)
    {
        if (hpOffset >= 0 || !needsCharge || (sender is null && (hero is null || IsGodSkill(sid))))
            return;
        var rate = damageCamp == camp ? charging.mSelfLoseHpCharged : charging.mEnemyLoseHpCharged;
        var total = damageCamp == CampIds.Self ? battleManager.TroopTotalHp : battleManager.TroopOpTotalHp;
        if (total > 0)
            Charge(rate * -(float)hpOffset / (total * 0.01f));
    }

    public void TroopDeadEvent(int nCamp, int nRace) =>
        Charge(nCamp == camp ? charging.mSelfTroopDeadCharged : charging.mEnemyTroopDeadCharged);

    private void initGodSkillChargedData()
    {
        charging = InstanceManager.Config.GetGodSkillsChargedData(BattleResourcesManager.Instance.m_BattleMap?.mapid ?? 0);
        energyMax = charging.mEnergyMax;
    }

    private void UpdateCharged() =>
        Charge(Time.FixedStep * (Privilege(BattlePrivilegeBuffType.EGodCD) + charging.mTimeCharged));

    private void Charge(float energy)
    {
        if (needsCharge && GetIsCanUseGodSkill())
            this.energy = Math.Min(this.energy + energy, energyMax);
    }

    private void SpendEnergy()
    {
        energy = 0f;
        charges++;
        energyMax += charging.mEnergyGrow;
    }
}
