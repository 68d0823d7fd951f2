namespace GameHost;

/// <summary>Rewards for kills. Call from <see cref="CUnit.UpdateStructDown"/>.</summary>
public static class KillTriggeredEffects
{
    /// <summary>
    /// Whether the killer's latest kill triggers a passive result. Every n-th kill does; the result defines n, and 0 means never.
    /// </summary>
    public static bool IsTriggered(SoldierBase killer, PassiveResults result) =>
        result._struckDownCount != 0 && killer.m_struckDownCount % result._struckDownCount == 0;

    /// <summary>
    /// Casts the follow-up effect units of the skill that has killed the victim on the killer itself. Those for the death of a leader are
    /// cast only if the victim was one.
    /// </summary>
    /// <param name="sid">Id of the skill that has killed the victim.</param>
    public static void CastFollowUpsOnKiller(SoldierBase killer, CUnit victim, int sid)
    {
        var skill = killer.Book.GetSkillsMapContainsKey(sid);
        var wasLeader = victim.m_leader >= 1;
        foreach (var (followUp, index) in new FollowUpEffectEnumerator(skill))
        {
            if (wasLeader || followUp._uidExtType != (int)UidExtType.UidExtType_Leader)
                killer.CastFollowUp(skill!, new SkillDeliveryRequest(followUp, killer, index));
        }
    }

    /// <summary>Casts all follow-up effect units of one type on the victim, at the same time.</summary>
    /// <param name="sid">Id of the skill that has killed the victim and has the follow-up effect units.</param>
    public static void CastFollowUpsOnVictim(SoldierBase killer, CUnit victim, int sid, UidExtType type)
    {
        foreach (var (followUp, _) in new FollowUpEffectEnumerator(killer.Book.GetSkillsMapContainsKey(sid)))
        {
            if (followUp._uidExtType == (int)type)
                killer.DeliverAfter(0f, new SkillDeliveryRequest(followUp, victim) { ShowsEffect = true });
        }
    }

    /// <summary>Returns the first result of a passive that the killer's latest kill triggers; null if there is none.</summary>
    /// <param name="victim">If given, only results whose radius includes the victim's position are considered.</param>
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
