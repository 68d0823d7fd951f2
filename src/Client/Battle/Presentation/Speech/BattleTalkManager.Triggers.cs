using Engine;

namespace GameHost;

/// <summary>Triggers for the lines. Each line is said once, except lines for skills and repeated lines.</summary>
public sealed partial class BattleTalkManager
{
    /// <summary>Duration of the fight so far, in seconds.</summary>
    private float fightTime;

    protected override void OnCreate()
    {
        battleManager = Owner.Parent?.Get<BattleManager>();
        var events = BattleEventsLister.Instance;
        events.RegisterEventsCallback(BattleEventsEnum.EUnitHpChange, OnHpChanged);
        events.RegisterEventsCallback(BattleEventsEnum.ETroopDead, OnTroopDead);
        events.RegisterEventsCallback(BattleEventsEnum.EKillUnit, OnKill);
        events.RegisterEventsCallback(BattleEventsEnum.EUnitUseSkill, OnSkillUsed);
        events.RegisterEventsCallback(BattleEventsEnum.EKillTroop, OnTroopKilled);
    }

    /// <summary>
    /// Makes a soldier say the next line of dialogue that is due at this time of the fight, at most one per frame.
    /// If its speaker is not on the field, the line is skipped, not postponed. Some lines are repeated at an interval.
    /// </summary>
    protected override void OnFrame()
    {
        if (battleManager?.GetBattlefieldLodgic() is not { IsFighting: true })
            return;
        fightTime += Time.Delta;
        var timed = LinesOf(ETalkCondition.ETime);
        for (var i = 0; i < timed.Count; i++)
        {
            if (fightTime < timed[i]._showTime)
                continue;
            SayByAnySoldier(timed[i]);
            if (timed[i]._loop < 1)
                timed.RemoveAt(i);
            else
                timed[i]._showTime += timed[i]._param;
            return;
        }
    }

    private static bool IsSpeaker(BattleTalkData line, CUnit unit) =>
        unit.IsAlive() && unit.m_modeId == line._talkSoliderID && unit.m_camp == line._camp;

    private List<BattleTalkData> LinesOf(ETalkCondition condition) => lines[(int)condition];

    private void OnHpChanged(CUnit unit) => SayFirst(ETalkCondition.EUnitHpRatio, unit, static (line, soldier) =>
        (float)soldier.CurHp / soldier.MaxHp * 100f <= line._param);

    private void OnKill(CUnit killer) =>
        SayFirst(ETalkCondition.EKillUnit, killer, static (line, soldier) => soldier.m_struckDownCount == line._param);

    private void OnTroopKilled(CUnit killer) => SayFirst(ETalkCondition.EKillTroop, killer, static (line, _) => line._param-- == 0f);

    private void OnTroopDead(float troopsLeft)
    {
        var waiting = LinesOf(ETalkCondition.ERemainingTroops);
        waiting.FindAll(IsDue).ForEach(SayByAnySoldier);
        waiting.RemoveAll(IsDue);

        bool IsDue(BattleTalkData line) => (int)line._param == (int)troopsLeft;
    }

    private void OnSkillUsed(CUnit unit, int skill)
    {
        if (linesOfSkills.TryGetValue(skill, out var line))
            StartRoutine(ShowUITalkControllerIE(line._delayTime, unit, line._talkeText, line._talkDuration));
    }

    /// <summary>
    /// Of the soldier's lines for this condition, makes the soldier say the first
    /// that <paramref name="isDue"/> accepts, and removes that line.
    /// </summary>
    private void SayFirst(ETalkCondition condition, CUnit unit, Func<BattleTalkData, CUnit, bool> isDue)
    {
        var waiting = LinesOf(condition);
        for (var i = 0; i < waiting.Count; i++)
        {
            if (!IsSpeaker(waiting[i], unit) || !isDue(waiting[i], unit))
                continue;
            Say(unit, waiting[i]._talkeText, waiting[i]._talkDuration);
            waiting.RemoveAt(i);
            return;
        }
    }

    /// <summary>Makes a soldier say the line: the first on the field that matches the line's speaker.</summary>
    private void SayByAnySoldier(BattleTalkData line)
    {
        if (battleManager?.GetBattlefieldLodgic()?.GetBattleUnitMap().Values.FirstOrDefault(unit => IsSpeaker(line, unit)) is { } speaker)
            Say(speaker, line._talkeText, line._talkDuration);
    }
}
