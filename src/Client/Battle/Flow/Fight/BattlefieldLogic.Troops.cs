using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Updates all troops, and handles the death of soldiers and troops.
public sealed partial class BattlefieldLogic
{
    private const float WithdrawalDelay = 2f;

    /// <summary>Ids of all troops that each camp has lost in this wave.</summary>
    private readonly ValuePerCamp<HashSet<uint>> lostTroops = new([], []);

    /// <summary>Ids of the relief troops among <see cref="lostTroops"/>.</summary>
    private readonly ValuePerCamp<HashSet<uint>> lostRelief = new([], []);

    /// <summary>Ids of the troops that are wiped out but still on the field, until their removal after a delay.</summary>
    private readonly HashSet<uint> wipedOutTroops = [];

    /// <summary>Ids of the wiped-out troops whose removal has not been scheduled yet.</summary>
    private readonly List<uint> unscheduledRemovals = [];

    /// <summary>Notifies all living soldiers, both commanders and the event listeners that a troop was wiped out.</summary>
    public void TroopWipeOutEvent(int camp, int race, uint tid)
    {
        foreach (var unit in CollectionSnapshot.Create(unitMap.Values))
            if (unit.Exists() && !unit.UnitIsDead())
                unit.TroopAllDead(camp, race, tid);
        foreach (var commander in commanders)
            commander.TroopDeadEvent(camp, race);
        var left = 0f;
        foreach (var troop in new CampTroopEnumerator(TroopObjDic, camp))
            if (!troop.WipeOut && troop.Tid != tid)
                left++;
        BattleEventsLister.Instance.NotifyEventsCallback(BattleEventsEnum.ETroopDead, left);
    }

    /// <summary>Notifies all living soldiers of a death.</summary>
    public void UnitDeadEvent(CUnit? fallen, int camp, int race, Vector3 position)
    {
        foreach (var unit in CollectionSnapshot.Create(unitMap.Values))
            if (unit.Exists() && !unit.UnitIsDead())
                unit.UnitDeadCallback(fallen, camp, race, position);
    }

    private void UpdateFightLogic()
    {
        foreach (var tid in unscheduledRemovals)
            StartRoutine(RemoveOneTroop(tid, WithdrawalDelay));
        unscheduledRemovals.Clear();
        foreach (var troop in CollectionSnapshot.Create(TroopObjDic.Values))
        {
            if (troop.WipeOut)
                RecordLostTroop(troop);
            StepTroop(troop);
        }
    }

    /// <summary>
    /// Last step of a fight: updates the troops once more, removes their buffs, and reports the soldiers' attributes without them.
    /// </summary>
    private void UpdateFightLogicExt()
    {
        foreach (var troop in CollectionSnapshot.Create(TroopObjDic.Values))
        {
            StepTroop(troop);
            troop.CleanAllUnitsBuffer();
            troop.UpdateUnitPropertyReport(m_BattlefieldReports);
        }
        foreach (var tid in unscheduledRemovals)
            Withdraw(tid);
        unscheduledRemovals.Clear();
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
        else if (wipedOutTroops.Add(troop.Tid))
            unscheduledRemovals.Add(troop.Tid);
    }

    private void RecordLostTroop(CTroop troop)
    {
        lostTroops.GetOrNull(troop.Camp)?.Add(troop.Tid);
        if (troop.Relief == troop.Camp)
            lostRelief.GetOrNull(troop.Camp)?.Add(troop.Tid);
    }

    private IEnumerator RemoveOneTroop(uint tid, float delay)
    {
        yield return Wait.StepsFor(delay);
        Withdraw(tid);
    }

    /// <summary>
    /// Removes a wiped-out troop from the field. Does nothing if the troop is already gone, even if a new troop has its id.
    /// </summary>
    private void Withdraw(uint tid)
    {
        if (TroopObjDic.GetValueOrDefault(tid) is { WipeOut: true })
            battleManager.Withdraw_A_War(tid, SceneName.Battle);
        wipedOutTroops.Remove(tid);
    }

    private void ClearLostTroops()
    {
        foreach (var ids in (HashSet<uint>[])[lostTroops.Own, lostTroops.Enemy, lostRelief.Own, lostRelief.Enemy, wipedOutTroops])
            ids.Clear();
        unscheduledRemovals.Clear();
    }
}
