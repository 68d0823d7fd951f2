namespace GameHost;

/// <summary>First step of a hit: reduces it by the unit's defence.</summary>
public sealed partial class AttributeManager
{
    /// <summary>A flat damage reduction applies only to hits whose damage is at least this many times as large as the reduction.</summary>
    private const int MinHitToDiscountRatio = 3;

    public void PhysicalEquation(
        ref int offset, int nTypeS, float nAdditionalDamagePercent, float nArmorBreakValue, CUnit? sender, CHero? hero,
        float nArmorBreakPercent)
    {
        if (offset >= 0)
            return;
        UpdateHarmCount();
        float damage = offset;
        var parryPercent = (int)((int)(mUnit.m_Parry_Info.m_parry.v * 100f) / 10000f);
        UpdateDiscount_Harm(ref damage, mUnit.MaxHp, mUnit.m_Parry_Info.m_parryValue, parryPercent);
        var defence = UpdateDef_By_Warrior(nTypeS);
        damage = (float)BattleAlgorithm.GetPhysicalDamage(
            (int)damage, nAdditionalDamagePercent, GetPhyDamageCorrect(), defence, nArmorBreakValue, nArmorBreakPercent);
        ref var discount = ref mUnit.m_Discount_harm_Struct_Info;
        UpdateDiscount_Harm(ref damage, mUnit.MaxHp, discount.m_physicalHarmValue, discount.m_PhysicalHarmPercent);
        var (frontValue, frontPercent) = (discount.m_frontHarmValue.v, discount.m_frontHarmPercent.v);
        if ((frontValue != 0 || frontPercent != 0f) && sender is not null && !mUnit.TargetIsOnBehind(sender))
            UpdateDiscount_Harm(ref damage, mUnit.MaxHp, frontValue, frontPercent);
        offset = (int)damage;
    }

    /// <summary>Returns the unit's physical defence against a sender of this <see cref="WarriorType"/>.</summary>
    public int UpdateDef_By_Warrior(int nTypeS) => mUnit.DefUpdate + (WarriorType)nTypeS switch
    {
        WarriorType.Near_Distance_Warrior => mUnit.DefUpdateNearExt,
        WarriorType.Long_Distance_Warrior => mUnit.DefUpdateLongExt,
        _ => 0,
    };

    /// <summary>Counts a physical hit on the unit, unless the unit is parrying.</summary>
    public void UpdateHarmCount()
    {
        if (mUnit.m_Parry_Info.m_parry == 0)
            mUnit.m_harm_phy++;
    }

    /// <summary>Changes damage by a flat value and a fraction. Negative ones reduce the damage, but never turn it into healing.</summary>
    public void UpdateDiscount_Harm(ref float temp, int maxHp, int discount_harm, float discount_percent)
    {
        if (discount_harm < 0 && Math.Abs(temp) < MinHitToDiscountRatio * -(float)discount_harm)
            discount_harm = 0;
        temp = Math.Min(temp + temp * discount_percent - discount_harm, 0f);
    }

    public void MagicEquation(ref int offset, float nAdditionalDamagePercent, CUnit? sender, CHero? hero, int sid)
    {
        if (offset >= 0)
            return;
        var (harmAdd, harmReduce) = (0f, 0f);
        GetPrivilegeBuffMagicHarmCoefficient(sid, hero, ref harmAdd, ref harmReduce);
        var intelligence = (sender?.m_LordStruct_Info ?? hero?.GetLordStruct_Info())?.m_Intelligence ?? 0f;
        offset = (int)(float)BattleAlgorithm.GetMagicDamage(
            offset, intelligence, mUnit.m_LordStruct_Info.m_mdef, harmAdd + nAdditionalDamagePercent, GetMagDamageCorrect() - harmReduce);
    }

    /// <summary>Increases true healing by the intelligence of the commander that casts it.</summary>
    public void RealAddHp(ref int offset, float nAdditionalDamagePercent, CHero? hero)
    {
        if (offset > 0 && hero?.GetLordStruct_Info() is { m_Intelligence: var intelligence })
            offset = (int)(float)BattleAlgorithm.GetMagicDamage(offset, intelligence, 0, nAdditionalDamagePercent, GetMagDamageCorrect());
    }

    /// <summary>
    /// Gets the fractions by which account privileges raise and reduce the damage of hero and weapon skills. Without a commander, nothing
    /// raises it.
    /// </summary>
    public void GetPrivilegeBuffMagicHarmCoefficient(int sid, CHero? hero, ref float harmAdd, ref float harmReduce)
    {
        var kind = SkillSourceKindLookup.Of(sid);
        if (kind is not (SkillSourceKind.God or SkillSourceKind.Artifact))
            return;
        var privileges = BattlePrivilegeBuffManager.Instance;
        var addition = kind == SkillSourceKind.God ? BattlePrivilegeBuffType.EGodSkillHarmAdd : BattlePrivilegeBuffType.EArtifactHarmAdd;
        harmAdd = hero is null ? 0f : privileges.GetPrivailegeBuffValue(addition, hero.GetCamp());
        if (kind == SkillSourceKind.Artifact)
            harmReduce = privileges.GetPrivailegeBuffValue(BattlePrivilegeBuffType.EArtifactHarmReduce, mUnit.m_camp);
    }
}
