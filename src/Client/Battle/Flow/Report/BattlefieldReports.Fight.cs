namespace GameHost;

// Events that the fight reports.
public sealed partial class BattlefieldReports
{
    public void UpdateTotalTime(float offsetTime) => totalTime += offsetTime;

    /// <summary>Records damage or healing for the side that caused it: by a soldier, a commander or a trap.</summary>
    internal void UpdateHarmValue(int change, CUnit? sender, CHero? hero, int trapCamp)
    {
        var (dealt, healed) = (Math.Min(change, 0), Math.Max(change, 0));
        if (ReportOfActor(sender, hero, trapCamp) is { } camp)
            (camp.Dealt, camp.Healed) = (camp.Dealt + dealt, camp.Healed + healed);
        if (RecordOf(sender) is { } troop)
            (troop.HarmValue, troop.Treatment) = (troop.HarmValue + dealt, troop.Treatment + healed);
    }

    /// <summary>Records damage taken by a soldier. Healing is ignored.</summary>
    public void UpdateDefenseValue(int change, CUnit receiver)
    {
        if (change >= 0)
            return;
        camps.GetOrNull(receiver.m_camp)?.Taken += change;
        RecordOf(receiver)?.Defense += change;
    }

    /// <summary>
    /// Records a hit of a skill. Only skills that are cast deliberately are recorded. The first hit also counts as a use.
    /// </summary>
    public void UpdateSkillInfo_Camp(int sid, int harmValue, int cureValue, CUnit? sender, CHero? hero)
    {
        if (ReportOfActor(sender, hero, CampIds.Both) is not { } camp)
            return;
        if (camp.Skills.TryGetValue(sid, out var known))
        {
            known.UpdateInfo(harmValue, cureValue);
            return;
        }
        if (BattleSkillsManager.Instance.GetSequenceSkillInfo(sid) is not { _utypeMini: 0 } skill
            || (SkillsType)skill._utype is not (SkillsType.Initiative or SkillsType.Initiative_Addition or SkillsType.Summon_Skill))
            return;
        camp.Skills[sid] =
            new Reports_Skills(sender?.tID ?? 0, sid, skill._name, harmValue, cureValue) { _useSkillCount = 1 };
    }

    public void UpdateUseSkillIdCount(int sid, int camp) => camps.GetOrNull(camp)?.Skills.GetValueOrDefault(sid)?.UpdateUseSkillCount();

    /// <summary>Records <paramref name="count"/> deaths in a troop. <paramref name="uid"/> is the dead soldier.</summary>
    public void UpdateBeKilled_Num(uint tid, int count, int camp, uint uid)
    {
        if (count <= 0)
            return;
        camps.GetOrNull(camp)?.Lost += count;
        Record(tid)?.KillCount += count;
        Record(tid)?.KillList.Add(uid);
    }

    internal void CountFallen(uint tid) => Record(tid)?.Fallen += 1;

    internal void CountArrival(uint tid) => Record(tid)?.Arrived += 1;

    /// <summary>Records the kind of a dead soldier.</summary>
    public void UpdateBeKilled_Id(int camp, int mid)
    {
        if (mid > 0)
            camps.GetOrNull(camp)?.Fallen.Add(mid);
    }

    /// <summary>Records the kind of an attacker that has reached the building it was walking to.</summary>
    public void UpdateRunAway_Id(int mid)
    {
        if (mid > 0)
            arrivedAttackers.Add(mid);
    }

    public void UpdateLifeTime_Troop(uint tid, int milliseconds) => Record(tid)?.SurvivalTime = milliseconds;

    /// <summary>Records that a troop was wiped out.</summary>
    public void Total_Destruction_Of_An_Army(uint tid)
    {
        if (Record(tid) is { } troop)
            camps[troop.Camp].WipedOut.Add(tid);
    }

    public void SetCurRoundCount(int round) => curRoundCount = round;

    /// <summary>Adds to the total number of rounds.</summary>
    public void SetMaxRoundCount(int maxRound) => maxRoundCount += maxRound;

    private CTroopsData? RecordOf(CUnit? unit) => unit is null ? null : Record(unit.tID);

    private CampBattleStatistics? ReportOfActor(CUnit? sender, CHero? hero, int trapCamp) =>
        (sender?.m_camp, hero?.GetCamp(), trapCamp) switch
        {
            (CampIds.Self, _, _) or (_, CampIds.Self, _) or (_, _, CampIds.Self) => camps.Own,
            (CampIds.Enemy, _, _) or (_, CampIds.Enemy, _) or (_, _, CampIds.Enemy) => camps.Enemy,
            _ => null,
        };
}
