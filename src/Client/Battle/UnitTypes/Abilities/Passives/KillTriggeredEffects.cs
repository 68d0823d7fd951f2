namespace GameHost;

/// <summary>Rewards for kills. Call from <see cref="CUnit.UpdateStructDown"/>.</summary>
public static class KillTriggeredEffects
{
    /// <summary>Whether the killer's latest kill triggers a passive result. Only every n-th kill does, as the result defines.</summary>
    public static bool IsTriggered(SoldierBase killer, PassiveResults result) =>
        result._struckDownCount != 0 && killer.m_struckDownCount % result._struckDownCount == 0;

    /// <summary>
    /// Casts all follow-up units of the skill that has killed the victim on the killer. Follow-up units for leaders require that the victim
    /// was one.
    /// </summary>
    public static void CastFollowUpsOnKiller(SoldierBase killer, CUnit victim, int sid)
    {
        var skill = killer.Book.GetSkillsMapContainsKey(sid);
        var wasLeader = victim.m_leader >= 1;
        foreach (var (followUp, index) in new SkillFollowUpEnumerator(skill))
        {
            if (wasLeader || followUp._uidExtType != (int)UidExtType.UidExtType_Leader)
                killer.CastFollowUp(skill!, new SkillDeliveryRequest(followUp, killer, index));
        }
    }

    /// <summary>Casts the follow-up units of one type of the skill that has killed the victim on the victim, all at once.</summary>
    public static void CastFollowUpsOnVictim(SoldierBase killer, CUnit victim, int sid, UidExtType type)
    {
        foreach (var (followUp, _) in new SkillFollowUpEnumerator(killer.Book.GetSkillsMapContainsKey(sid)))
        {
            if (followUp._uidExtType == (int)type)
                killer.DeliverAfter(0f, new SkillDeliveryRequest(followUp, victim) { ShowsEffect = true });
        }
    }

    /// <summary>
    /// Returns the first result of a passive that the killer's latest kill triggers, or null. If a victim is given, it must be within the
    /// result's radius.
    /// </summary>
    public static PassiveResults? FindTriggeredResult(SoldierBase killer, Passive passive, CUnit? victim = null)
    {
        foreach (var result in passive)
        {
            if (IsTriggered(killer, result) && (victim is null || killer.Reaches(result, victim.Position)))
                return result;
        }
        return null;
    }
}
