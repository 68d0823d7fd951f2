using Engine;

namespace GameHost;

/// <summary>
/// Calculates every hit and heal, from the requested to the applied amount. A negative offset is damage. The server checks these numbers,
/// so the order of the steps, their precision and the truncation towards 0 must not change.
/// </summary>
public sealed partial class AttributeManager
{
    private bool IsHealthFinal => Battlefield is { IsOverFight: true } || mUnit.UnitIsDead();

    /// <summary>Whether a hit misses the unit. Each harmful hit draws a random number, even if the result is already certain.</summary>
    public bool UpdateDodgeCount(BattleFightInfo info)
    {
        if (info.type != BATTLEFIGHT_TYPE.Harm)
            return false;
        var roll = Util.Random(0f, 1f);
        return IsBlinded(info.Sender.FindUnit(Battlefield)) || roll <= MissChance(info);
    }

    /// <summary>
    /// Applies a hit or heal to the unit, after all defences and modifiers. Does nothing if the unit is dead or the fight is over.
    /// </summary>
    /// <param name="hpOffset">The requested change of health, negative for damage. On return, the applied change.</param>
    internal void UpdateHp(ref int hpOffset, Harm_Type type, in HitSource source)
    {
        if (IsHealthFinal)
            return;
        var (sender, hero, sid) = (source.Sender, source.Hero, source.Sid);
        if (type == Harm_Type.Physics)
            PhysicalEquation(
                ref hpOffset, source.SenderType, source.PhysicalBonus, source.ArmorBreakValue, sender, hero, source.ArmorBreakPercent);
        else if (type == Harm_Type.Magic)
            MagicEquation(ref hpOffset, source.MagicBonus, sender, hero, sid);
        else
            RealAddHp(ref hpOffset, source.MagicBonus, hero);
        BuffTypeDamagePercent(ref hpOffset, source.TickType);
        ApplyModifiers(ref hpOffset, type, sender, sid);

        var hpBefore = mUnit.CurHp;
        ApplyHpChange(hpOffset, source);
        DamageCallback(sid, hpOffset, sender, hero, source.TickType, type);
        if (mUnit.UnitIsDead())
            RecordKiller(sender, sid);
        if (hpBefore > 0 && mUnit.CurHp <= 0)
            AnnounceDeath();
        if (mUnit.m_IsShowDamage || sender is { m_IsShowDamage: true })
            Log.Info($"Hp offest={hpOffset}--sid = {sid}---selfUID = {mUnit.uID}");
    }

    /// <summary>
    /// Damages (negative offset) or heals the unit, and returns the change after its defences. Unlike a hit, it has no armour penetration
    /// and no damage bonuses.
    /// </summary>
    public int ChangeHp(int hpOffset, Harm_Type type, CUnit? sender = null, int sid = 0, int nTypeS = 0)
    {
        UpdateHp(ref hpOffset, type, new HitSource { Sender = sender, Sid = sid, SenderType = nTypeS });
        return hpOffset;
    }

    private static bool IsBlinded(CUnit? sender)
    {
        if (sender is not { mBlindnessForBuffTypeDic.Count: > 0 })
            return false;
        foreach (var (type, _) in sender.mBlindnessForBuffTypeDic)
        {
            if (sender.GetBufferManager().GetBuffType((SBuffType)type))
                return true;
        }
        return false;
    }

    private double MissChance(BattleFightInfo info) => (WarriorType)info._uTypeS switch
    {
        WarriorType.Near_Distance_Warrior => BattleAlgorithm.GetMissProbability(
            mUnit.m_dodge_With_Near_Distance_Warrion, info._hitRate, mUnit.m_dodge_With_Near_Distance_Warrion_Mod, info._hitRateCorrect),
        WarriorType.Long_Distance_Warrior => BattleAlgorithm.GetMissProbability(
            mUnit.m_dodge_With_Long_Distance_Warrion, info._hitRate, mUnit.m_dodge_With_Long_Distance_Warrion_Mod, info._hitRateCorrect),
        _ => 0,
    };

    private void ApplyModifiers(ref int offset, Harm_Type type, CUnit? sender, int sid)
    {
        mUnit.HarmReduceprobability(ref offset);
        UpdateProfessionalRestraintHarm(ref offset, sender, type);
        UpdateSoulHeartHarm(ref offset, sender);
        UpdateDiscountHarm(ref offset, sender);
        sender?.Attributes.UpdateProfessionalBeRestraintHarm(ref offset, mUnit, type);
        UpdateDespicableHarm(ref offset, sender, type, sid);
        UpdateShield(ref offset, type);
        UpdateDeadly(ref offset, type);
        UpdateCure(ref offset, GetCureProCorrect(), GetCureValueCorrect(), sender);
        if (offset > 0 && mUnit.m_leader > 0)
            offset *= 2;
        RaiseUniqueSkill(ref offset, sender, sid);
        ASrtifactResistance(sid, ref offset);
    }
}
