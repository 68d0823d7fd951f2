using System.Numerics;

namespace GameHost;

/// <summary>Selects the effect unit of the addition skill that a common attack applies: its index, or <see cref="None"/>.</summary>
internal static class AttackAdditionSelector
{
    public const int None = -1;

    public static bool IsChosenByAttackCount(BattleSequenceSkillInfo? addition) => addition?._conditionType == (int)ConditionType.ATK_COUNT;

    /// <summary>
    /// Returns the index of the effect unit of the unit's addition skill that replaces its next common attack on the target, or
    /// <see cref="None"/> for an ordinary attack. An addition skill is triggered after a number of attacks, or at random.
    /// </summary>
    public static int SelectFor(CUnit unit, CUnit target)
    {
        var book = unit.GetInitiativenessManager();
        if (book.GetCommonSkill_Addition() is not { _battleSkillInfoVec: { Count: > 0 } effects } addition)
            return None;
        if (IsChosenByAttackCount(addition))
            return addition._atkFrequency >= 1 && unit.m_attackCount >= addition._atkFrequency ? 0 : None;

        var common = book.GetCommonSkill();
        if (common._conditionType == (int)ConditionType.DISTANCE_PROBABILITY)
            SetChanceByDistance(effects, common._probabilityChange, Vector3.Distance(unit.Position, target.Position));
        var bonus = BonusAgainst(target, common);
        var isLeader = target.m_leader != 0;
        var draw = Util.Random(0f, 1f);
        for (var i = 0; i < effects.Count; i++)
            if (draw <= effects[i]._probability + bonus + (isLeader ? 0f : effects[i]._probabilityExt))
                return i;
        return None;
    }

    /// <summary>
    /// Returns the index of the first effect unit of an addition skill that is triggered, or <see cref="None"/>. Unlike
    /// <see cref="SelectFor"/>, draws a separate random number for each effect unit.
    /// </summary>
    public static int SelectByChance(BattleSequenceSkillInfo? addition)
    {
        var effects = addition?._battleSkillInfoVec;
        for (var i = 0; i < effects?.Count; i++)
            if (Util.Random(0f, 1f) <= effects[i]._probability)
                return i;
        return None;
    }

    /// <summary>
    /// Gives all effect units the same chance, depending on whether the target is near. <paramref name="packed"/> is the limit in grid
    /// cells × 1,000,000, plus the chance for near targets × 1,000, plus that for distant ones, both in percent.
    /// </summary>
    private static void SetChanceByDistance(List<BattleSkillInfo> effects, int packed, float distance)
    {
        var isNear = distance <= packed / 1_000_000 % 100 * BattleSkillsManager.Instance.GridSize;
        var percent = (isNear ? packed / 1000 : packed) % 1000;
        foreach (var effect in effects)
            effect._probability = percent / 100f;
    }

    private static float BonusAgainst(CUnit target, BattleSequenceSkillInfo common) =>
        common._conditionType == (int)ConditionType.BUFF_PROBABILITY && target.IsHaveAttributeType(common._probabilityChange)
            ? target.m_Probability_Buff / 100f
            : 0f;
}
