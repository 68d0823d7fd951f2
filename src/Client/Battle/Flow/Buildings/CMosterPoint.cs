/*
 * Works through the monster rounds configured under refreshID, at most one entry per UpdateExt
 * call. currentRound, nextIndex and secondsWaited together mark the position in that schedule, and
 * SpawnWhenDue advances it after each spawn. initBuildingData must run first, since it supplies
 * the rounds and the manager that creates the troops.
 */
using Engine;

namespace GameHost;

/// <summary>Spawns monster troops in rounds. Its health is the number of troops that it can still spawn.</summary>
public sealed class CMosterPoint : CBuilding
{
    private BattleManager battleManager = null!;
    private Dictionary<int, DynamicMonsterInfo>? rounds;
    private int currentRound;
    private int nextIndex;

    /// <summary>Seconds since the monster point last spawned a troop, or since its current round began.</summary>
    private float secondsWaited;

    public int MaxRound { get; private set; }

    public override void UpdateExt()
    {
        if (mCurHp < 1 || rounds is null || currentRound > MaxRound)
            return;
        if (rounds.TryGetValue(currentRound, out var round))
        {
            // Indices need not start at 0: with _minIndex 3, nextIndex jumps from 0 to 3 and
            // counts on from there.
            nextIndex = Math.Max(nextIndex, round._minIndex);
            if (round._dynamicMonsterDataDic.TryGetValue(nextIndex, out var monsters))
                SpawnWhenDue(monsters);
            // With _maxIndex 3, the spawn of entry 3 raises nextIndex to 4, and the round ends in
            // the same call.
            if (nextIndex <= round._maxIndex)
                return;
        }
        // Also reached when no round has this number, so a missing round costs one call.
        currentRound++;
        nextIndex = 0;
        secondsWaited = 0f;
    }

    internal override void initBuildingData(BuildingDataInfo info, BattleManager director)
    {
        base.initBuildingData(info, director);
        var missions = DynamicMonsterInfoManager.Instance;
        missions.InitDynamicMonstersConfig(info.refreshID);
        battleManager = director;
        (rounds, MaxRound) =
            (missions.GetDymicMonsterInfos(info.refreshID), missions.GetCurMissionIDMaxRound(info.refreshID));
        BattleResourcesManager.Instance.UpdateDyMonsterPreResList("", info.refreshID);
    }

    private void SpawnWhenDue(DynamicMonsterData monsters)
    {
        if (secondsWaited < monsters._delayTime)
        {
            secondsWaited += Time.FixedStep;
            return;
        }
        AddMonsterTroop(monsters);
        battleManager.GetBattlefieldLodgic().m_BattlefieldReports.SetCurRoundCount(currentRound);
        secondsWaited = 0f;
        nextIndex++;
        // The entry counts as used even if AddMonsterTroop got no troop, so a failed spawn is not
        // retried.
        mCurHp--;
    }

    private void AddMonsterTroop(DynamicMonsterData monsters)
    {
        if (battleManager.AddNewTroop(monsters, Owner.Position, Owner.Rotation, mCamp) is not { } troop)
            return;
        foreach (var unit in troop.UnitsMap.Values)
            unit.GetShaderColorController()?.SetAlphaFadeIn();
    }
}
