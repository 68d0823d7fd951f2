namespace GameHost;

/// <summary>
/// Rewards for striking many. The first skill with counting follow-ups has its hits counted; when they are as many as the enemies
/// whom the battle's latest area reached, the next wound brings the insights of the first skill that has such follow-ups.
/// </summary>
internal sealed class HitCountRewards : UnitAbility
{
    private const float InsightDelay = 0.01f;

    private readonly List<BattleSkillInfo> counting = [];
    private readonly List<BattleSkillInfo> insights = [];
    private int hits;

    public void Count(int sid)
    {
        foreach (var entry in counting)
            hits += entry._sid == sid ? 1 : 0;
    }

    /// <summary>For each wound that he deals, before it is counted. An insight needs the passive skill that it names.</summary>
    public void CastInsights(int sid, CUnit target)
    {
        var enemies = Unit.Executor.GetStatisticsEnemyCount();
        if (enemies == 0 || hits < enemies)
            return;
        foreach (var entry in insights)
        {
            if (entry._sid == sid && Unit.GetPassivenessManager().PassivityContainsKey(entry._uidExtParam1) is { _lev: > 0 })
                Unit.HitAfter(InsightDelay, new AimedEntry(entry, target));
        }
        hits = 0;
    }

    /// <summary>A counting follow-up whose number of enemies was reached comes back to him, once for each attribute effect in it.</summary>
    public void RewardArea(int sid, int enemies)
    {
        foreach (var entry in counting)
        {
            var isEarned = enemies > 0 && entry._sid == sid && entry._uidExtParam1 <= enemies;
            for (var i = 0; isEarned && i < entry._sattributeData?.Count; i++)
                Unit.HitAfter(entry._sDelay, new AimedEntry(entry, Unit));
        }
    }

    protected internal override void OnReset() => hits = 0;

    protected internal override void OnSetUp()
    {
        CollectFollowUps(UidExtType.UidExtType_HarmCount, counting);
        CollectFollowUps(UidExtType.UidExtType_HarmComprehend, insights);
    }

    private void CollectFollowUps(UidExtType type, List<BattleSkillInfo> found)
    {
        found.Clear();
        foreach (var skill in Unit.Book.GetSkillsMap().Values)
        {
            if (found.Count > 0 || skill._lev <= 0)
                continue;
            foreach (var (followUp, _) in new SkillFollowUps(skill))
            {
                if (followUp._uidExtType == (int)type)
                    found.Add(followUp);
            }
        }
    }
}
