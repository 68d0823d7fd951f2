using Engine;
using Lua;

namespace GameHost;

/// <summary>Brings the groups onto the field when their time has come, and their talk, if they have one, is over.</summary>
public sealed partial class BattleReliefTroopsManager
{
    private const uint TidsPerCorps = 50;

    /// <summary>Groups that are due and wait for the end of their talk.</summary>
    private readonly List<BattleAwaitIrdersRelierfTroop> waitingForSpeech = [];

    private BattleManager? director;
    private LuaFunction? showTalk;

    /// <summary>Never begins anew, also not with the next battle.</summary>
    private uint nextTid = BattleResourcesManager.ReliefTroop_Tid;

    public void SetBattleManager(BattleManager battleManager) => director = battleManager;

    /// <summary>The function is given the id of a talk; when that is over, the scripts call <see cref="AddCorpsByAwaitList"/>.</summary>
    public void SetAddTroopsCallback(LuaFunction? callback)
    {
        showTalk?.Dispose();
        showTalk = callback;
    }

    public void RemovAddTroopsCallback() => SetAddTroopsCallback(null);

    /// <summary>Runs last in each step of the fight.</summary>
    public void UpdateExt(float curFightTime)
    {
        if (!director.Exists())
            return;
        CheckAwaitRelierfTroopDic(SelfBattleAwaitIrdersRelierfTroopData, curFightTime);
        CheckAwaitRelierfTroopDic(EnemyBattleAwaitIrdersRelierfTroopData, curFightTime);
    }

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
