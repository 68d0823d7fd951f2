namespace GameHost;

/// <summary>
/// The hits that wait to be processed. A message returns to the executor's pool when it leaves the queue; its effect records return with it
/// only if the hit did not land.
/// </summary>
public partial class CUnit
{
    /// <summary>In order of arrival.</summary>
    public List<BattleFightInfo> FightInfo { get; } = [];

    private BattleSkillsLogic? Executor => BFLogic?.m_skillLogic;

    /// <summary>Adds a hit to the queue. A hit on a parked soldier is dropped, since it would never be processed.</summary>
    public virtual void ReceiveOneFightInfo(BattleFightInfo info)
    {
        FightInfo.Add(info);
        if (!Enabled)
            RemoveAllFightInfoExt();
    }

    /// <summary>Clears the queue after its hits were processed.</summary>
    public void RemoveAllFightInfo()
    {
        foreach (var hit in FightInfo)
            Executor?.ReturnHarmInfoPrefabToPool((BattleHarmInfo)hit);
        FightInfo.Clear();
    }

    /// <summary>Clears the queue without processing its hits.</summary>
    public void RemoveAllFightInfoExt()
    {
        foreach (var hit in FightInfo)
            RemoveFightInfoBufList((BattleHarmInfo)hit);
        RemoveAllFightInfo();
    }

    /// <summary>Returns the effects of a hit that does not land to their pools. The message stays in the queue.</summary>
    public void RemoveFightInfoBufList(BattleHarmInfo info) => Executor?.ReturnEffectsOf(info);
}
