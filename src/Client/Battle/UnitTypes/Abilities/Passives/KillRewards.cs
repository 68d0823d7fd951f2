namespace GameHost;

/// <summary>What a kill can set off, for a kind's <see cref="CUnit.UpdateStructDown"/>.</summary>
public static class KillRewards
{
    /// <summary>Whether the killer's latest kill is one of the every n-th that a result asks for.</summary>
    public static bool IsDue(UnitType killer, PassiveResults result) =>
        result._struckDownCount != 0 && killer.m_struckDownCount % result._struckDownCount == 0;

    /// <summary>Casts all follow-ups of the skill that killed on the killer himself; those for leaders only over a leader.</summary>
    public static void CastFollowUps(UnitType killer, CUnit victim, int sid)
    {
        var skill = killer.Book.GetSkillsMapContainsKey(sid);
        var wasLeader = victim.m_leader >= 1;
        foreach (var (followUp, index) in new SkillFollowUps(skill))
        {
            if (wasLeader || followUp._uidExtType != (int)UidExtType.UidExtType_Leader)
                killer.CastFollowUp(skill!, new AimedEntry(followUp, killer, index));
        }
    }

    /// <summary>Casts the follow-ups of one type of the skill that killed where the victim fell, all at once.</summary>
    public static void FollowUpOnVictim(UnitType killer, CUnit victim, int sid, UidExtType type)
    {
        foreach (var (followUp, _) in new SkillFollowUps(killer.Book.GetSkillsMapContainsKey(sid)))
        {
            if (followUp._uidExtType == (int)type)
                killer.DeliverAfter(0f, new AimedEntry(followUp, victim) { ShowsCourse = true });
        }
    }

    /// <summary>The first result of a passive that is due with the latest kill; with a victim, only one whose radius reaches him.</summary>
    public static PassiveResults? FirstDue(UnitType killer, Passive passive, CUnit? victim = null)
    {
        foreach (var result in passive)
        {
            if (IsDue(killer, result) && (victim is null || killer.Reaches(result, victim.Position)))
                return result;
        }
        return null;
    }
}
