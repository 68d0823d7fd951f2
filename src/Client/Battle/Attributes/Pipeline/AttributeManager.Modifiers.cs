namespace GameHost;

/// <summary>Steps of a hit after the defence: army type counters, guards, shields and healing modifiers.</summary>
public sealed partial class AttributeManager
{
    /// <summary>Id of the passive skill that strengthens the unique skill of casters.</summary>
    private const int UniqueSkillPassive = 55003900;

    /// <summary>Reduces the damage by a tick of a periodic effect, if the unit resists the effect's buff type.</summary>
    public void BuffTypeDamagePercent(ref int offset, SBuffType nDamageBuffType)
    {
        if (offset < 0 && nDamageBuffType != SBuffType.Nothing
            && mUnit.mBufTypeDamagePercentDic.TryGetValue(nDamageBuffType, out var fraction))
            offset -= (int)(fraction * offset);
    }

    /// <summary>Increases the damage if the sender's army type counters that of the unit.</summary>
    public void UpdateProfessionalRestraintHarm(ref int offset, CUnit? sender, Harm_Type type)
    {
        if (sender is null || !CanBeReduced(offset, type))
            return;
        if (Counter(Battlefield?.ProfessionalRestraintDic, sender, mUnit) is not { } percent)
            return;
        IncreaseByPercent(ref offset, percent);
        if (percent > 0f)
            sender.GetEffectManager()?.ShowProfessionalRestraintEffect();
    }

    /// <summary>
    /// Reduces the damage that this unit deals to <paramref name="harmUnit"/>, if the army type of the latter counters its own. Called on
    /// the sender of a hit.
    /// </summary>
    public void UpdateProfessionalBeRestraintHarm(ref int offset, CUnit harmUnit, Harm_Type type)
    {
        if (CanBeReduced(offset, type) && Counter(Battlefield?.ProfessionalBeRestraintDic, mUnit, harmUnit) is { } percent)
            IncreaseByPercent(ref offset, -percent);
    }

    /// <summary>Reduces damage and healing by shooters and casters, if the unit is a raider.</summary>
    public void UpdateSoulHeartHarm(ref int offset, CUnit? sender)
    {
        if (KindOf(mUnit) == Army_Type.Army_Surprise && KindOf(sender) is Army_Type.Army_Shoot or Army_Type.Army_Magic)
            offset = (int)((1f - GetArcherDamageReductionPercent()) * offset);
    }

    /// <summary>Reduces damage and healing by the sender, if the unit has a reduction for the sender's army type.</summary>
    public void UpdateDiscountHarm(ref int offset, CUnit? sender)
    {
        int? percent = KindOf(sender) switch
        {
            Army_Type.Army_Aggressivity => mUnit.DiscountHarmAggressivity,
            Army_Type.Army_Defensive => mUnit.DiscountHarmDefensive,
            Army_Type.Army_Surprise => mUnit.DiscountHarmSurprise,
            Army_Type.Army_Shoot => mUnit.DiscountHarmShoot,
            Army_Type.Army_Magic => mUnit.DiscountHarmMagic,
            _ => null,
        };
        if (percent is { } discount)
            offset = (int)(offset * (1f - discount / 100f));
    }

    /// <summary>
    /// Changes the damage by the difference in strength between the two armies: the stronger army deals more damage and takes less.
    /// </summary>
    public void UpdateDespicableHarm(ref int offset, CUnit? sender, Harm_Type type, int sid)
    {
        var isOfCommander = SkillSourceKindLookup.Of(sid) is >= SkillSourceKind.God and <= SkillSourceKind.Artifact;
        var table = sender is not null ? Battlefield?.CorpsDespicableData : isOfCommander ? Battlefield?.WeaponDespicableData : null;
        if (table is not { Count: > 0 } || !CanBeReduced(offset, type))
            return;
        var (own, other) = (table.GetValueOrDefault(mUnit.m_camp), table.GetValueOrDefault(CampIds.Other(mUnit.m_camp)));
        IncreaseByPercent(ref offset, Math.Max(other.Addition, 0f) - Math.Max(own.Reduction, 0f));
    }

    /// <summary>Lets the unit's shields absorb damage, starting with the oldest.</summary>
    public void UpdateShield(ref int offset, Harm_Type type)
    {
        while (CanBeReduced(offset, type) && mUnit.mShieldDataDic.Count > 0)
        {
            var (key, shield) = mUnit.mShieldDataDic.GetAt(0);
            var taken = (int)Math.Min(shield.m_shield_Value, -(long)offset);
            if (taken > 0)
            {
                UpdateShieldRealDic(key, -taken);
                offset += taken;
            }
            if (taken == shield.m_shield_Value)
                DeleteShieldRealDicByKey(key);
        }
    }

    /// <summary>
    /// Cancels a lethal hit if the unit has a guard against such hits, and uses up one of the guard's charges. The damage must exceed the
    /// guard's minimum.
    /// </summary>
    public void UpdateDeadly(ref int offset, Harm_Type type)
    {
        ref var guard = ref mUnit.m_deadly_Info;
        var damage = -(long)offset;
        if (guard.m_deadly <= 0 || !CanBeReduced(offset, type) || damage <= Math.Abs(guard.m_deadly_Value.v) || damage < mUnit.CurHp)
            return;
        guard.m_deadly -= 1;
        offset = 0;
    }

    /// <summary>
    /// Changes healing by the corrections of the unit and of the healer. The healer's percentage only scales that of the unit.
    /// </summary>
    public void UpdateCure(ref int offset, double cureProCorrect, double cureValueCorrect, CUnit? nUnit)
    {
        if (offset < 1)
            return;
        if (nUnit?.Attributes is { } healer)
        {
            cureProCorrect *= healer.GetCureToProCorrect() + 1.0;
            cureValueCorrect += healer.GetCureToValueCorrect();
        }
        offset = (int)BattleAlgorithm.GetCureHp(offset, cureProCorrect, cureValueCorrect);
    }

    /// <summary>Changes damage and healing by weapon skills according to the unit's resistance.</summary>
    public void ASrtifactResistance(int sid, ref int offset)
    {
        if (SkillSourceKindLookup.Of(sid) != SkillSourceKind.Artifact)
            return;
        var factor = offset < 0
            ? GetArtifactResistanceHarmPercent() + 1f + GetArtifactResistanceHarmValue()
            : GetArtifactResistanceCurePercent() + 1f + GetArtifactResistanceCureValue();
        offset = (int)(factor * offset);
    }

    /// <summary>
    /// Increases damage or healing that comes from a unique skill, if the sender has the passive skill that strengthens it. The id of a
    /// unique skill has at least eight digits and ends in 100.
    /// </summary>
    private static void RaiseUniqueSkill(ref int offset, CUnit? sender, int sid)
    {
        if (sender is not null && sid >= 10_000_000 && sid % 1000 == 100 && sender.Attributes.HasPassive(UniqueSkillPassive))
            offset = (int)((sender.Attributes.GetMagicUniqueSkillPercent() / 100f + 1f) * offset);
    }

    internal bool HasPassive(int psid) => mUnit.GetPassivenessManager().GetPassivitySkillTreeDic().ContainsKey(psid);

    /// <summary>Whether a health change is damage that defences can reduce. False for healing and for true damage.</summary>
    private static bool CanBeReduced(int offset, Harm_Type type) => offset < 0 && type != Harm_Type.Real;

    private static Army_Type KindOf(CUnit? unit) => (Army_Type)(unit?.m_numbering ?? 0);

    private static float? Counter(Dictionary<int, Dictionary<int, float>>? table, CUnit sender, CUnit receiver) =>
        table is not null && table.TryGetValue(sender.m_numbering, out var row) && row.TryGetValue(receiver.m_numbering, out var percent)
            ? percent
            : null;

    /// <summary>
    /// Increases damage, a negative offset, by a percentage. A negative percentage reduces the damage, but never turns it into healing.
    /// </summary>
    private static void IncreaseByPercent(ref int offset, float percent)
    {
        offset += (int)(percent * offset / 100f);
        if (offset > 0)
            offset = -1;
    }
}
