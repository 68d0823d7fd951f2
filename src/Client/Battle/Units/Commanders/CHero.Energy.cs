using Engine;

namespace GameHost;

/// <summary>The energy of the hero's skill. It grows with time and with the losses of both sides, and each cast needs more of it.</summary>
public sealed partial class CHero
{
    private GodSkillsChargedData mGodSkillsChargedData = new();
    private int mEnergyMax;
    private float mCurEnergy;
    private int mCurChargeCount;

    /// <summary>He has a hero's skill.</summary>
    private bool mIsNeedCharge;

    private bool IsCharged => GetEnergyProgress() >= 1f;

    /// <summary>0 to 1. Where the map has no rules for energy it stays 0.</summary>
    public float GetEnergyProgress() => mEnergyMax > 0 ? mCurEnergy / mEnergyMax : 0f;

    /// <summary>Whether any cast is left in this battle.</summary>
    public bool GetIsCanUseGodSkill() => mCurChargeCount < mGodSkillsChargedData.mMaxChargedCount;

    /// <summary>A soldier's HP have changed. What a hero's skill, a trap or the army takes charges nothing.</summary>
    public void DamageCallback(int sid, int hpOffset, int damageCamp, CUnit? sender, CHero? hero)
    {
        if (hpOffset >= 0 || !mIsNeedCharge || (sender is null && (hero is null || IsGodSkill(sid))))
            return;
        var rate = damageCamp == camp ? mGodSkillsChargedData.mSelfLoseHpCharged : mGodSkillsChargedData.mEnemyLoseHpCharged;
        var total = damageCamp == Camps.Self ? battleManager.TroopTotalHp : battleManager.TroopOpTotalHp;
        if (total > 0)
            Charge(rate * -(float)hpOffset / (total * 0.01f));
    }

    public void TroopDeadEvent(int nCamp, int nRace) =>
        Charge(nCamp == camp ? mGodSkillsChargedData.mSelfTroopDeadCharged : mGodSkillsChargedData.mEnemyTroopDeadCharged);

    private void initGodSkillChargedData()
    {
        mGodSkillsChargedData = InstanceManager.Config.GetGodSkillsChargedData(BattleResourcesManager.Instance.m_BattleMap?.mapid ?? 0);
        mEnergyMax = mGodSkillsChargedData.mEnergyMax;
    }

    private void UpdateCharged() =>
        Charge(Time.FixedStep * (Privilege(BattlePrivilegeBuffType.EGodCD) + mGodSkillsChargedData.mTimeCharged));

    private void Charge(float energy)
    {
        if (mIsNeedCharge && GetIsCanUseGodSkill())
            mCurEnergy = Math.Min(mCurEnergy + energy, mEnergyMax);
    }

    private void SpendEnergy()
    {
        mCurEnergy = 0f;
        mCurChargeCount++;
        mEnergyMax += mGodSkillsChargedData.mEnergyGrow;
    }
}
