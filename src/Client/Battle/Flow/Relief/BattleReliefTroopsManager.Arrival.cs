using Engine;
using Lua;

namespace GameHost;

/// <summary>Sends the relief groups onto the field when they are due and their dialogue, if any, has ended.</summary>
public sealed partial class BattleReliefTroopsManager
{
    private const uint TidsPerCorps = 50;

    /// <summary>Groups of relief troops that are due to arrive, but wait until their dialogue has ended.</summary>
    private readonly List<BattleAwaitIrdersRelierfTroop> waitingForSpeech = [];

    private BattleManager? director;
    private LuaFunction? showTalk;

    /// <summary>
    /// Troop id for the next relief troop. Each troop reserves several ids, for its soldiers. Never reset, not even for the next battle.
    /// </summary>
    private uint nextTid = BattleResourcesManager.ReliefTroop_Tid;

    public void SetBattleManager(BattleManager battleManager) => director = battleManager;

    /// <summary>
    /// Sets the callback that shows a dialogue, given its id. When the dialogue ends, scripts call <see cref="AddCorpsByAwaitList"/>.
    /// </summary>
    public void SetAddTroopsCallback(LuaFunction? callback)
    {
        showTalk?.Dispose();
        showTalk = callback;
    }

    public void RemovAddTroopsCallback() => SetAddTroopsCallback(null);

    /// <summary>Called at the end of each fixed step of the fight.</summary>
    public void UpdateExt(float curFightTime)
    {
        if (!director.Exists())
            return;
        CheckAwaitRelierfTroopDic(SelfBattleAwaitIrdersRelierfTroopData, curFightTime);
        CheckAwaitRelierfTroopDic(EnemyBattleAwaitIrdersRelierfTroopData, curFightTime);
    }

    /// <summary>Sends groups that are due onto the field, or starts their dialogue.</summary>
    public void CheckAwaitRelierfTroopDic(List<BattleAwaitIrdersRelierfTroop> groups, float curFightTime)
    {
        foreach (var group in groups)
        {
            if (group._corpsDatas.Count == 0 || group._isFighting || curFightTime < group._FightTime)
                continue;
            group._isFighting = true;
            if (group._talkId < 1)
            {
                SpawnGroup(group);
                continue;
            }
            waitingForSpeech.Add(group);
            showTalk?.Notify(group._talkId);
        }
    }

    /// <summary>Sends the waiting groups onto the field when their dialogue has ended.</summary>
    public void AddCorpsByAwaitList()
    {
        waitingForSpeech.ForEach(SpawnGroup);
        waitingForSpeech.Clear();
    }

    private void SpawnGroup(BattleAwaitIrdersRelierfTroop group)
    {
        foreach (var corps in group._corpsDatas)
        {
            (corps.Tid, nextTid) = (nextTid, nextTid + TidsPerCorps);
            director?.AddOneNewTroop(corps, group._camp);
        }
    }
}
