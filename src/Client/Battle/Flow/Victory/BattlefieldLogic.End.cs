using System.Collections;
using Engine;

namespace GameHost;

// After a fight is decided: the next wave, or the end of the battle.
public sealed partial class BattlefieldLogic
{
    /// <summary>Seconds from the end of the battle until the report is completed and the victory and defeat animations start.</summary>
    private const float OutcomeDelay = 0.1f;

    /// <summary>Seconds from the end of the battle until the result screen opens.</summary>
    private const float ResultScreenDelay = 0.5f;

    /// <summary>Seconds from the end of the battle until the field is cleared.</summary>
    private const float CleanUpDelay = 3f;

    /// <summary>
    /// Seconds from the end of a wave until its remaining skills, projectiles and effects are stopped. Shorter than the delay of the
    /// transition to the next wave, because skill objects need a moment longer to disappear.
    /// </summary>
    private const float WaveEndDelay = 0.8f;

    /// <summary>
    /// Completes the report, plays the victory and defeat animations, opens the result screen and finally clears the field.
    /// </summary>
    public void BattleOver(int winner, bool timeOver)
    {
        StartRoutine(Yielders.RunAfterDelay(CleanUpDelay, () => battleManager.BattleGameOver()));
        StartRoutine(Yielders.RunAfterDelay(OutcomeDelay, () => CompleteReport(winner)));
        StartRoutine(Yielders.RunAfterDelay(OutcomeDelay, () => PlayOutcomeAnimations(winner)));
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
        if (colours is not null && Camera.Main?.Owner.GetOrAdd<ColorLookupEffect>() is { } effect)
            (effect.Table, effect.Blend) = (colours, blend);
    }

    private void EndFight(int winner)
    {
        OverFight = true;
        UpdateTroopLifeTime();
        m_skillLogic.UpdateExt(TroopObjDic, true);
        UpdateFightLogicExt();
        if (LoserHasNextWave(winner))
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

    private bool LoserHasNextWave(int winner) =>
        winner == CampIds.Self ? input.mNextMonsterInfos.Count > 0 : winner == CampIds.Enemy && input.NextEmBattleDataDic.Count > 0;

    /// <summary>
    /// Waits for <see cref="WaveEndDelay"/>, then stops all skills, projectiles and effects that are
    /// still active after a wave, and the pending removals of troops. After that nothing may change
    /// over time, because the number of steps until the next wave starts depends on the machine.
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
        StopAllRoutines(); // the pending removals of troops
    }

    private void CompleteReport(int winner)
    {
        m_BattlefieldReports.SetWarEnd(winner);
        m_BattlefieldReports.UpdateStatisticalCasualties();
    }

    private void PlayOutcomeAnimations(int winner)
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
