namespace GameHost;

/// <summary>
/// The hits that wait for him. A message goes back to the executor's pool once, when it leaves the queue. Its effect records go back
/// with it only when the hit has not landed.
/// </summary>
public partial class CUnit
{
    /// <summary>In the order of arrival.</summary>
    public List<BattleFightInfo> FightInfo { get; } = [];

    private BattleSkillsLogic? Executor => BFLogic?.m_skillLogic;

    /// <summary>A cast that was aimed at him may land when he is parked, and nobody would ever work that off.</summary>
    public virtual void ReceiveOneFightInfo(BattleFightInfo info)
    {
        FightInfo.Add(info);
        if (!Enabled)
            RemoveAllFightInfoExt();
    }

    /// <summary>Empties a queue that has been worked off.</summary>
    public void RemoveAllFightInfo()
    {
        foreach (var hit in FightInfo)
            Executor?.ReturnHarmInfoPrefabToPool((BattleHarmInfo)hit);
        FightInfo.Clear();
    }

    /// <summary>Empties a queue whose hits will never land.</summary>
    public void RemoveAllFightInfoExt()
    {
        foreach (var hit in FightInfo)
            RemoveFightInfoBufList((BattleHarmInfo)hit);
        RemoveAllFightInfo();
    }

    /// <summary>Gives back the effects of a hit that does not land. The message stays in the queue.</summary>
    public void RemoveFightInfoBufList(BattleHarmInfo info) => Executor?.ReturnEffectsOf(info);
}
