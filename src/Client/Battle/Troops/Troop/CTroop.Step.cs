using System.Collections;
using Engine;

namespace GameHost;

// The troop during a fight. A dead unit is detected in one step and counted in the next; its body remains for a while.
public sealed partial class CTroop
{
    private const float BodySeconds = 2f;

    /// <summary>
    /// Ids of the units that the last step found dead. The next step counts them as losses and removes them from the fight.
    /// </summary>
    private readonly List<uint> deadUnits = [];

    /// <summary>
    /// The enemy that killed the troop's latest fallen unit. It gets the credit when the whole troop is destroyed.
    /// Sacrificed units have no killer.
    /// </summary>
    private Foe_Unit lastKiller;

    /// <summary>Whether a unit has left through the enemy's gate, so that nobody can claim to have destroyed the troop.</summary>
    private bool hasArrivals;

    public void UpdateExt(BattlefieldReports report)
    {
        if (pause || battleManager.IsGameOver)
            return;
        if (UnitsMap.Count == 0)
        {
            OnWipedOut(report);
            return;
        }
        IsAllDie = IsWipedOut();
        TroopsData_Record.UpdateDTroopsdata(this);
        foreach (var uid in deadUnits)
            RemoveUnit(uid, report);
        deadUnits.Clear();
        if (report.GetTotalTime() >= Constant.MoraleTime)
            DoubleMorale();
        foreach (var (uid, unit) in UnitsMap)
        {
            if (unit.UnitIsDestroy())
                deadUnits.Add(uid);
            else
                unit.UpdateExt();
        }
    }

    /// <summary>Counts a dead unit, once, and removes it from the fight.</summary>
    public void RemoveUnit(uint uid, BattlefieldReports report)
    {
        if (!UnitsMap.TryGetValue(uid, out var unit) || unit.To_Be_Destroyed)
            return;
        if (!unit.m_Sacrifice)
        {
            UpdateMorale(unit);
            report.UpdateBeKilled_Num(Tid, 1, Camp, uid);
            report.UpdateUnitPropertyInfoDic(unit);
            report.UpdateBeKilled_Id(Camp, unit.m_modeId);
        }
        RemoveUnit(unit);
        if (unit.IsCompanion)
        {
            SetVoidUnitDead(); // the units that had merged into it
            return;
        }
        report.CountFallen(Tid);
        UpdateTroopWipeOut();
    }

    /// <summary>Counts a unit that leaves the field through the enemy's gate.</summary>
    internal void CountArrival()
    {
        hasArrivals = true;
        Fight.m_BattlefieldReports.CountArrival(Tid);
    }

    /// <summary>Removes a unit from the fight without counting it.</summary>
    public void RemoveUnit(CUnit unit)
    {
        if (unit.To_Be_Destroyed)
            return;
        unit.To_Be_Destroyed = true;
        unit.RemoveSelfToGridManager();
        StartRoutine(PlayDead_IE(unit, BodySeconds));
    }

    /// <summary>Returns all units to their pools immediately. Returns false if there were none.</summary>
    public bool RemoveAllUnit(SceneName scene)
    {
        EndMoraleShows();
        if (UnitsMap.Count == 0)
            return false;
        StopAllRoutines();
        deadUnits.Clear();
        foreach (var unit in UnitsMap.Values)
        {
            unit.CleanAllAttribute();
            unit.RemoveSelfToGridManager();
            unit.SetColliderStatus(false);
            if (scene == SceneName.Battle)
                unit.RemoveLogicAI();
            Dismiss(unit);
        }
        UnitsMap.Clear();
        return true;
    }

    /// <summary>Kills the inactive units if no active unit is left that could call them.</summary>
    internal void UpdateTroopWipeOut()
    {
        if (BattleToolkits.FindAnyActiveUnitByTroop(UnitsMap) is null)
            SetVoidUnitDead();
    }

    /// <summary>
    /// Ends all actions and effects of the troop's units at the end of a wave.
    /// Dead bodies remain until the troop forms up again or is withdrawn.
    /// </summary>
    internal void EndWave()
    {
        EndMoraleShows();
        StopAllRoutines();
        foreach (var unit in UnitsMap.Values)
            unit.EndWave();
    }

    protected override void OnFixedStep()
    {
        if (pause || !battleManager.Exists() || !Fight.IsFighting)
            return;
        UpdateMoraleValue();
        if (WipeOut)
            return;
        TroopsData_Record.UpdateLifeTime(Time.FixedStep);
        calculateCenter();
    }

    private static void Dismiss(CUnit unit)
    {
        unit.ClearUnitData();
        BattlePrefabManager.Instance.ReturnUnitToOutScreen(unit.m_modeName, unit);
    }

    /// <summary>
    /// Whether the troop does not count as dead yet because of this unit: it is alive, its reaction to its death is still to come, such as
    /// a last strike or the summon of its successor, or it is of one of two models that count until their body is removed.
    /// </summary>
    private static bool KeepsTroopAlive(CUnit unit) =>
        !unit.UnitIsDestroy() || unit.BattleUnitInfo._modeName is "20007" or "40002";

    private bool IsWipedOut()
    {
        foreach (var unit in UnitsMap.Values)
            if (KeepsTroopAlive(unit))
                return false;
        return true;
    }

    /// <summary>Kills all inactive units, which can no longer be called.</summary>
    private void SetVoidUnitDead()
    {
        foreach (var unit in UnitsMap.Values)
        {
            if (unit.Activate())
                continue;
            unit.m_Sacrifice = true;
            unit.Attributes.SetHp(0, unit.MaxHp);
        }
    }

    private IEnumerator PlayDead_IE(CUnit unit, float delay)
    {
        yield return Wait.StepsFor(delay);
        RemoveBody(unit);
    }

    private void RemoveBody(CUnit unit)
    {
        if (!unit.Exists() || !UnitsMap.Remove(unit.uID))
            return;
        if (unit.m_Foe_Unit._tid != 0)
            lastKiller = unit.m_Foe_Unit;
        if (UnitsMap.Count == 0 && !hasArrivals)
            CreditVictor(lastKiller);
        unit.RemoveLogicAI();
        Dismiss(unit);
    }

    private void CreditVictor(Foe_Unit foe)
    {
        if (battleManager.FindTroop(foe._tid) is not { } victors)
            return;
        InstanceManager.Lua.CallIfDefined("GlobalFunc.SetSkillList", foe._camp, victors.Cid, Cid);
        if (victors.UnitsMap.GetValueOrDefault(foe._uid) is { } victor && !victor.UnitIsDead())
            BattleEventsLister.Instance.NotifyEventsCallback(BattleEventsEnum.EKillTroop, victor);
    }

    private void OnWipedOut(BattlefieldReports report)
    {
        if (WipeOut)
            return;
        TroopsData_Record.UpdateDTroopsdata(this);
        UpdateLifeTime_Troop(report);
        report.Total_Destruction_Of_An_Army(Tid);
        Fight.TroopWipeOutEvent(Camp, Race, Tid);
        (WipeOut, IsAllDie) = (true, true);
    }
}
