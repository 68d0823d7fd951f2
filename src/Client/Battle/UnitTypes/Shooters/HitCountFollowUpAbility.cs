using Engine;

namespace GameHost;

/// <summary>
/// Rewards for hitting many enemies. Counts the hits of the first skill that has follow-up effect units of the type "HarmCount". When they
/// reach the number of enemies in the battle's latest area effect, the next damage casts the follow-up effect units of the type
/// "HarmComprehend" of the first skill that has any.
/// </summary>
internal sealed class HitCountFollowUpAbility : UnitAbility
{
    private const float InsightDelay = 0.01f;

    private readonly List<BattleSkillInfo> counting = [];
    private readonly List<BattleSkillInfo> insights = [];
    private int hits;

    public void Count(int sid)
    {
        foreach (var effect in counting)
            hits += effect._sid == sid ? 1 : 0;
    }

    /// <summary>
    /// Casts the skill's follow-up effect units of the type "HarmComprehend" on the target and restarts the hit
    /// count, once it has reached the number of enemies hit by the battle's latest area effect. Each also needs
    /// the passive that it names. Call it for all damage that the unit deals, before <see cref="Count"/>.
    /// </summary>
    /// <param name="sid">Id of the skill that has dealt the damage.</param>
    public void CastInsightFollowUps(int sid, CUnit target)
    {
        var enemies = Unit.Executor.GetStatisticsEnemyCount();
        if (enemies == 0 || hits < enemies)
            return;
        foreach (var effect in insights)
        {
            if (effect._sid == sid && Unit.GetPassivenessManager().PassivityContainsKey(effect._uidExtParam1) is { _lev: > 0 })
                Cast(effect, target, InsightDelay);
        }
        hits = 0;
    }

    /// <summary>
    /// Casts the skill's follow-up effect units of the type "HarmCount" on the unit itself if an area effect of the skill has hit enough
    /// enemies. Each is cast once per attribute effect that it contains.
    /// </summary>
    /// <param name="sid">Id of the skill with the area effect.</param>
    /// <param name="enemies">Number of enemies that the area effect has hit.</param>
    public void CastHitCountFollowUps(int sid, int enemies)
    {
        foreach (var effect in counting)
        {
            var isEarned = enemies > 0 && effect._sid == sid && effect._uidExtParam1 <= enemies;
            for (var i = 0; isEarned && i < effect._sattributeData?.Count; i++)
                Cast(effect, Unit, effect._sDelay);
        }
    }

    protected internal override void OnReset() => hits = 0;

    protected internal override void OnSetUp()
    {
        CollectFollowUps(UidExtType.UidExtType_HarmCount, counting);
        CollectFollowUps(UidExtType.UidExtType_HarmComprehend, insights);
    }

    private void Cast(BattleSkillInfo followUp, CUnit target, float delay)
    {
        if (FollowUpChain.Extend(followUp, Unit) is not { } chain)
            return;
        using var cause = new RoutineContext(chain);
        Unit.HitAfter(delay, new SkillDeliveryRequest(followUp, target));
    }

    private void CollectFollowUps(UidExtType type, List<BattleSkillInfo> found)
    {
        found.Clear();
        foreach (var skill in Unit.Book.GetSkillsMap().Values)
        {
            if (found.Count > 0 || skill._lev <= 0)
                continue;
            foreach (var (followUp, _) in new FollowUpEffectEnumerator(skill))
            {
                if (followUp._uidExtType == (int)type)
                    found.Add(followUp);
            }
        }
    }
}
