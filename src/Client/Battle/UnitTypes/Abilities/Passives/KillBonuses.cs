namespace GameHost;

/// <summary>Rewards for kills. Call from <see cref="CUnit.UpdateStructDown"/>.</summary>
public static class KillBonuses
{
    /// <summary>Whether the killer's latest kill triggers the result, which only every n-th kill does.</summary>
    public static bool IsDue(CombatUnit killer, PassiveResults result) =>
        result._struckDownCount != 0 && killer.m_struckDownCount % result._struckDownCount == 0;

    /// <summary>Casts all follow-ups of the killing skill on the killer. Follow-ups for leaders require that the victim was one.</summary>
    public static void CastFollowUps(CombatUnit killer, CUnit victim, int sid)
    {
        var skill = killer.Book.GetSkillsMapContainsKey(sid);
        var wasLeader = victim.m_leader >= 1;
        foreach (var (followUp, index) in new SkillFollowUps(skill))
        {
            if (wasLeader || followUp._uidExtType != (int)UidExtType.UidExtType_Leader)
                killer.CastFollowUp(skill!, new AimedSkillEntry(followUp, killer, index));
        }
    }

    /// <summary>Casts the follow-ups of one type of the killing skill on the victim, all at once.</summary>
    public static void CastFollowUpsOnVictim(CombatUnit killer, CUnit victim, int sid, UidExtType type)
    {
        foreach (var (followUp, _) in new SkillFollowUps(killer.Book.GetSkillsMapContainsKey(sid)))
        {
            if (followUp._uidExtType == (int)type)
                killer.DeliverAfter(0f, new AimedSkillEntry(followUp, victim) { ShowsEffect = true });
        }
    }

    /// <summary>Returns the first result triggered by the latest kill. A given victim must be within its radius.</summary>
    public static PassiveResults? FirstDue(CombatUnit killer, Passive passive, CUnit? victim = null)
    {
        foreach (var result in passive)
        {
            if (IsDue(killer, result) && (victim is null || killer.Reaches(result, victim.Position)))
                return result;
        }
        return null;
    }
}
