using System.Collections;
using Engine;

namespace GameHost;

// The troop in the fight. A soldier who falls is noticed in one step, counted in the next, and lies on the field for a while.
public sealed partial class CTroop
{
    private const float BodySeconds = 2f;

    /// <summary>The fallen that the last step noticed.</summary>
    private readonly List<uint> removeTroopList = [];

    /// <summary>Who felled the last that somebody felled. Those who give themselves up have no such foe.</summary>
    private Foe_Unit lastFoe;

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
        foreach (var uid in removeTroopList)
            RemoveUnit(uid, report);
        removeTroopList.Clear();
        if (report.GetTotalTime() >= Constant.MoraleTime)
            DoubleMorale();
        foreach (var (uid, unit) in UnitsMap)
        {
            if (unit.UnitIsDestroy())
                removeTroopList.Add(uid);
            else
                unit.UpdateExt();
        }
    }

    /// <summary>Counts a fallen soldier, once, and takes him out of the fight.</summary>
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
            SetVoidUnitDead(); // those who had become him
            return;
        }
        report.CountFallen(Tid);
        UpdateTroopWipeOut();
    }

    /// <summary>Takes a soldier out of the fight without counting him.</summary>
    public void RemoveUnit(CUnit unit)
    {
        if (unit.To_Be_Destroyed)
            return;
        unit.To_Be_Destroyed = true;
        unit.RemoveSelfToGridManager();
        StartRoutine(PlayDead_IE(unit, BodySeconds));
    }

    /// <summary>Gives all soldiers back to their pools at once. False when it had none.</summary>
    public bool RemoveAllUnit(SceneName scene)
    {
        EndMoraleShows();
        if (UnitsMap.Count == 0)
            return false;
        StopAllRoutines();
        removeTroopList.Clear();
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

    /// <summary>When nobody is left to call those out of play, they have fallen too.</summary>
    internal void UpdateTroopWipeOut()
    {
        if (BattleToolkits.FindAnyActiveUnitByTroop(UnitsMap) is null)
            SetVoidUnitDead();
    }

    /// <summary>Its soldiers come to rest, and its fallen lie until it forms up again or is withdrawn.</summary>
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

    /// <summary>Two models keep their troop from counting as fallen for as long as they lie on the field.</summary>
    private static bool CountsAsStanding(CUnit unit) =>
        !unit.UnitIsDead() || unit.BattleUnitInfo._modeName is "20007" or "40002";

    private bool IsWipedOut()
    {
        foreach (var unit in UnitsMap.Values)
            if (CountsAsStanding(unit))
                return false;
        return true;
    }

    /// <summary>Those out of play never come back.</summary>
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
            lastFoe = unit.m_Foe_Unit;
        if (UnitsMap.Count == 0)
            CreditVictor(lastFoe);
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
