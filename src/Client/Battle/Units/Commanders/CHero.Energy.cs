using Engine;

namespace GameHost;

/// <summary>Energy for the hero's skill. It grows with time and the losses of both sides; each cast needs more than the last.</summary>
public sealed partial class CHero
{
    private GodSkillsChargedData charging = new();
    private int energyMax;
    private float energy;
    private int charges;

    /// <summary>Whether the commander collects energy. Only a commander with a hero's skill does.</summary>
    private bool collectsEnergy;

    private bool IsCharged => GetEnergyProgress() >= 1f;

    /// <summary>From 0 to 1. Always 0 on a map without energy rules.</summary>
    public float GetEnergyProgress() => energyMax > 0 ? energy / energyMax : 0f;

    /// <summary>True while at least one cast is left in this battle.</summary>
    public bool GetIsCanUseGodSkill() => charges < charging.mMaxChargedCount;

    /// <summary>Adds energy for HP that a soldier has lost. Damage by a hero's skill, a trap or the army adds none.</summary>
    public void DamageCallback(int sid, int hpOffset, int damageCamp, CUnit? sender, CHero? hero)
    {
        if (hpOffset >= 0 || !collectsEnergy || (sender is null && (hero is null || IsGodSkill(sid))))
            return;
        var rate = damageCamp == camp ? charging.mSelfLoseHpCharged : charging.mEnemyLoseHpCharged;
        var total = damageCamp == CampIds.Self ? battleManager.TroopTotalHp : battleManager.TroopOpTotalHp;
        if (total > 0)
            Charge(rate * -(float)hpOffset / (total * 0.01f));
    }

    /// <summary>Adds energy for a troop that was destroyed.</summary>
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
        if (collectsEnergy && GetIsCanUseGodSkill())
            this.energy = Math.Min(this.energy + energy, energyMax);
    }

    private void SpendEnergy()
    {
        energy = 0f;
        charges++;
        energyMax += charging.mEnergyGrow;
    }
}
