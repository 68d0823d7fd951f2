using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// The troops' steps, and what follows when soldiers and troops fall.
public sealed partial class BattlefieldLogic
{
    private const float WithdrawalDelay = 2f;

    // The troops that each camp has lost in this wave, and those of them that had come to its relief.
    private readonly PerCamp<HashSet<uint>> lostTroops = new([], []);
    private readonly PerCamp<HashSet<uint>> lostRelief = new([], []);

    // Wiped out and still on the field, and those of them whose withdrawal has not been set going.
    private readonly HashSet<uint> removeTroopObjDic = [];
    private readonly List<uint> removeTroopObjList = [];

    public void TroopWipeOutEvent(int camp, int race, uint tid)
    {
        foreach (var unit in CollectionSnapshot.Create(unitMap.Values))
            if (unit.Exists() && !unit.UnitIsDead())
                unit.TroopAllDead(camp, race, tid);
        foreach (var commander in commanders)
            commander.TroopDeadEvent(camp, race);
        var left = 0f;
        foreach (var troop in new TroopsOfCamp(TroopObjDic, camp))
            if (!troop.WipeOut && troop.Tid != tid)
                left++;
        BattleEventsLister.Instance.NotifyEventsCallback(BattleEventsEnum.ETroopDead, left);
    }

    public void UnitDeadEvent(CUnit? fallen, int camp, int race, Vector3 position)
    {
        foreach (var unit in CollectionSnapshot.Create(unitMap.Values))
            if (unit.Exists() && !unit.UnitIsDead())
                unit.UnitDeadCallback(fallen, camp, race, position);
    }

    private void UpdateFightLogic()
    {
        foreach (var tid in removeTroopObjList)
            StartRoutine(RemoveOneTroop(tid, WithdrawalDelay));
        removeTroopObjList.Clear();
        foreach (var troop in CollectionSnapshot.Create(TroopObjDic.Values))
        {
            if (troop.WipeOut)
                CountAsLost(troop);
            StepTroop(troop);
        }
    }

    /// <summary>The step that decides: the troops step once more and are reported as they are without their buffs.</summary>
    private void UpdateFightLogicExt()
    {
        foreach (var troop in CollectionSnapshot.Create(TroopObjDic.Values))
        {
            StepTroop(troop);
            troop.CleanAllUnitsBuffer();
            troop.UpdateUnitPropertyReport(m_BattlefieldReports);
        }
        foreach (var tid in removeTroopObjList)
            Withdraw(tid);
        removeTroopObjList.Clear();
    }

    private void UpdateTroopLifeTime()
    {
        foreach (var troop in TroopObjDic.Values)
            if (!troop.WipeOut)
                troop.UpdateLifeTime_Troop(m_BattlefieldReports);
    }

    private void StepTroop(CTroop troop)
    {
        if (!troop.WipeOut)
            troop.UpdateExt(m_BattlefieldReports);
        else if (removeTroopObjDic.Add(troop.Tid))
            removeTroopObjList.Add(troop.Tid);
    }

    private void CountAsLost(CTroop troop)
    {
        lostTroops.FindExact(troop.Camp)?.Add(troop.Tid);
        if (troop.Relief == troop.Camp)
            lostRelief.FindExact(troop.Camp)?.Add(troop.Tid);
    }

    private IEnumerator RemoveOneTroop(uint tid, float delay)
    {
        yield return Wait.StepsFor(delay);
        Withdraw(tid);
    }

    /// <summary>The director may have been first, and another troop may have the id by now.</summary>
    private void Withdraw(uint tid)
    {
        if (TroopObjDic.GetValueOrDefault(tid) is { WipeOut: true })
            battleManager.Withdraw_A_War(tid, SceneName.Battle);
        removeTroopObjDic.Remove(tid);
    }

    private void ForgetWipedOutTroops()
    {
        foreach (var ids in (HashSet<uint>[])[lostTroops.Own, lostTroops.Enemy, lostRelief.Own, lostRelief.Enemy, removeTroopObjDic])
            ids.Clear();
        removeTroopObjList.Clear();
    }
}
