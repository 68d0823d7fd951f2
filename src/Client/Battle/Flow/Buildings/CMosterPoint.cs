using Engine;

namespace GameHost;

/// <summary>Sends out troops, round after round. Its health is the number of troops that it may still send.</summary>
public sealed class CMosterPoint : CBuilding
{
    private BattleManager mBattleManager = null!;
    private Dictionary<int, DynamicMonsterInfo>? mDynamicMonsterInfos;
    private int mCurRound;
    private int mCurIndex;

    /// <summary>Seconds since the last troop, or since the round began.</summary>
    private float mCurRefershTime;

    public int MaxRound { get; private set; }

    public override void UpdateExt()
    {
        if (mCurHp < 1 || mDynamicMonsterInfos is null || mCurRound > MaxRound)
            return;
        if (mDynamicMonsterInfos.TryGetValue(mCurRound, out var round))
        {
            mCurIndex = Math.Max(mCurIndex, round._minIndex);
            if (round._dynamicMonsterDataDic.TryGetValue(mCurIndex, out var monsters))
                SendWhenDue(monsters);
            if (mCurIndex <= round._maxIndex)
                return;
        }
        (mCurRound, mCurIndex, mCurRefershTime) = (mCurRound + 1, 0, 0f);
    }

    internal override void initBuildingData(BuildingDataInfo info, BattleManager director)
    {
        base.initBuildingData(info, director);
        var missions = DynamicMonsterInfoManager.Instance;
        missions.InitDynamicMonstersConfig(info.refreshID);
        mBattleManager = director;
        (mDynamicMonsterInfos, MaxRound) =
            (missions.GetDymicMonsterInfos(info.refreshID), missions.GetCurMissionIDMaxRound(info.refreshID));
        BattleResourcesManager.Instance.UpdateDyMonsterPreResList("", info.refreshID);
    }

    private void SendWhenDue(DynamicMonsterData monsters)
    {
        if (mCurRefershTime < monsters._delayTime)
        {
            mCurRefershTime += Time.FixedStep;
            return;
        }
        AddMonsterTroop(monsters);
        mBattleManager.GetBattlefieldLodgic().m_BattlefieldReports.SetCurRoundCount(mCurRound);
        (mCurRefershTime, mCurIndex, mCurHp) = (0f, mCurIndex + 1, mCurHp - 1);
    }

    private void AddMonsterTroop(DynamicMonsterData monsters)
    {
        if (mBattleManager.AddNewTroop(monsters, Owner.Position, Owner.Rotation, mCamp) is not { } troop)
            return;
        foreach (var unit in troop.UnitsMap.Values)
            unit.GetShaderColorController()?.SetAlphaFadeIn();
    }
}
