using Engine;

namespace GameHost;

/// <summary>What a periodic effect does on each tick. It damages or heals, depending on the sign of its values.</summary>
internal static class PeriodicEffectRules
{
    public static void Tick(CUnit unit, BattleFightInfo_Sequelae effect)
    {
        var (percent, offset) = (effect._percent, effect._offset);
        if (HealAmount(unit, effect) is { } healed)
            effect.ChangeHp(unit, healed, SBuffType.Nothing);
        else if (DamageAmount(unit, effect) is { } lost)
            effect.ChangeHp(unit, lost, effect._sbuffType);
        else if (effect._sequelaeid == Sequelae.RecoveryAtkSpeed)
            StatEffectRules.ChangeAttackSpeed(unit, (int)percent, offset);
        else if (effect._sequelaeid == Sequelae.RecoveryMoveSpeed)
            unit.m_Speed_Update = offset / 100 + (unit.m_Speed * percent / 100f + unit.m_Speed_Update);
    }

    private static int? HealAmount(CUnit unit, BattleFightInfo_Sequelae effect) => effect._sequelaeid switch
    {
        Sequelae.RecoveryHp => effect._offset + (int)(effect._percent * unit.MaxHp),
        Sequelae.RecoveryHpHarm => effect._offset + (int)(effect._percent * (unit.MaxHp - unit.CurHp)),
        Sequelae.RecoveryHp_Skill =>
            RaiseAtLowHealth(unit, effect.Definition, effect._offset + (int)(effect._percent / 100f * effect._offset)),
        _ => null,
    };

    /// <summary>
    /// Returns the change of health by one tick of a damaging periodic effect; null if the effect does not damage. The field
    /// <c>_percent</c> is a percentage for poison, but a fraction for all other effects.
    /// </summary>
    private static int? DamageAmount(CUnit unit, BattleFightInfo_Sequelae effect) => effect._sequelaeid switch
    {
        Sequelae.DecreaseHp or Sequelae.Bleed_Opp or Sequelae.Burn_Opp => Share(effect, effect.SenderAttack) + effect._offset,
        Sequelae.Decrease_HP_With_ATK => effect._offset + (int)(effect._percent * effect.SenderAttack),
        Sequelae.Bleed_OPP_ByHarm => Share(effect, unit.m_hp_reduce),
        Sequelae.Burn_Ext_Opp => (int)(BurnMultiple(unit) * (Share(effect, effect.SenderAttack) + effect._offset)),
        Sequelae.Poisoning => (int)(effect._percent * effect.SenderAttack / 100f) + effect._offset,
        _ => null,
    };

    /// <summary>
    /// Returns the effect's fraction of an amount. Do not simplify the formula: the plain product rounds differently, and the results must
    /// match the server's.
    /// </summary>
    private static int Share(BattleFightInfo_Sequelae effect, int whole) => (int)(effect._percent * (whole * 100f) / 100f);

    private static float BurnMultiple(CUnit unit)
    {
        if (unit.m_Burn_Info.m_Multiple < 0f)
            Log.Info("不正常的倍数--------------------UpdateSequelae_Burn_Ext_Opp");
        return unit.m_Burn_Info.m_Multiple;
    }

    /// <summary>
    /// Returns the amount of a tick. It is raised by a percentage if the unit's health is below the limit; both are
    /// given by the effect's entry.
    /// </summary>
    private static int RaiseAtLowHealth(CUnit unit, SequelaeData entry, int amount)
    {
        var hpPercent = unit.MaxHp == 0 ? 0 : unit.CurHp * 100L / unit.MaxHp;
        var holds = entry._sequelaeConditionId == (int)SequelaeCondition.ConditionHP && hpPercent < entry._cPercent.v;
        return holds ? amount + (int)(amount * entry._cAddPerpcent.v * 0.01) : amount;
    }
}
