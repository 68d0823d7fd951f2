using System.Collections;
using Engine;

namespace GameHost;

// What follows a decision: the next wave, or the end.
public sealed partial class BattlefieldLogic
{
    // Seconds after the decision.
    private const float CheerDelay = 0.1f;
    private const float ResultScreenDelay = 0.5f;
    private const float CleanUpDelay = 3f;

    /// <summary>Well before the transition's second is over: skill objects take a moment more to go.</summary>
    private const float WaveEndDelay = 0.8f;

    /// <summary>
    /// Completes the report, lets the troops cheer and mourn, calls for the result's screen and at last clears the field.
    /// </summary>
    public void BattleOver(int winner, bool timeOver)
    {
        StartRoutine(Yielders.RunAfterDelay(CleanUpDelay, () => battleManager.BattleGameOver()));
        StartRoutine(Yielders.RunAfterDelay(CheerDelay, () => CompleteReport(winner)));
        StartRoutine(Yielders.RunAfterDelay(CheerDelay, () => Cheer(winner)));
        StartRoutine(Yielders.RunAfterDelay(ResultScreenDelay, () =>
            battleManager.TryOrAbandon(() => DoLuaString("GlobalFunc:ShowBattleUi(2)"))));
    }

    public void DoLuaString(string? luaString)
    {
        if (!string.IsNullOrEmpty(luaString))
            InstanceManager.Lua.DoString(luaString);
    }

    private static void CorrectionGrey_ColorLookup(Texture? colours, float blend)
    {
        if (colours is not null && Camera.Main?.Owner.GetOrAdd<ColorLookup>() is { } lookup)
            (lookup.Table, lookup.Blend) = (colours, blend);
    }

    private void Decide(int winner)
    {
        OverFight = true;
        UpdateTroopLifeTime();
        m_skillLogic.UpdateExt(TroopObjDic, true);
        UpdateFightLogicExt();
        if (LoserHasMore(winner))
        {
            StartRoutine(EndWave());
            battleManager.LoadingNextBattle(winner);
            return;
        }
        if (winner == CampIds.Enemy)
            CorrectionGrey_ColorLookup(input.m_Grey, 1f);
        Time.Scale = 1f;
        FightResult = winner;
        BattleOver(winner, false);
    }

    private bool LoserHasMore(int winner) =>
        winner == CampIds.Self ? input.mNextMonsterInfos.Count > 0 : winner == CampIds.Enemy && input.NextEmBattleDataDic.Count > 0;

    /// <summary>
    /// Brings all that still goes on to its end, in a fixed step. From then on nothing may change with time, for how many steps pass
    /// until the next wave is loaded and begun depends on the machine.
    /// </summary>
    private IEnumerator EndWave()
    {
        yield return Wait.StepsFor(WaveEndDelay);
        foreach (var commander in commanders)
            commander.StopCasts();
        foreach (var trap in m_AmbushManager.AmbushDic.Values)
            trap.StopFiring();
        ReleaseProjectiles();
        foreach (var troop in TroopObjDic.Values)
            troop.EndWave();
        StopAllRoutines(); // the withdrawals
    }

    private void CompleteReport(int winner)
    {
        m_BattlefieldReports.SetWarEnd(winner);
        m_BattlefieldReports.UpdateStatisticalCasualties();
    }

    private void Cheer(int winner)
    {
        foreach (var troop in TroopObjDic.Values)
        {
            if (troop.Camp == winner)
                troop.SetVictory();
            else
                troop.SetFail();
        }
    }
}
