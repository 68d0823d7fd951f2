using System.Collections;
using System.Diagnostics;
using System.Text.Json.Nodes;
using Engine;
using Zaro;

namespace GameHost;

/// <summary>Clearing the field: after the end of a battle, for its restart, and when its scene is left.</summary>
public sealed partial class BattleManager
{
    /// <summary>A while after the end: the player's troops leave, the enemy's stay behind the result.</summary>
    public bool BattleGameOver()
    {
        BattleMusic.End();
        ReturnUnitObjectToPool(Own);
        ClearSupportTroop();
        StartRoutine(pools.ReturnPrefab());
        return true;
    }

    /// <summary>Takes the soldiers of all troops that only helped off the field.</summary>
    public void ClearSupportTroop()
    {
        foreach (var troop in TroopObjDic.Values.Where(troop => troop.SupportTroop))
            troop.RemoveAllUnit(SceneName.Battle);
    }

    /// <summary>Begins the battle anew in the scene as it stands: all but the ground is taken down, and loaded as the first time.</summary>
    public void onSceneReLoading(int mapID)
    {
        if (loadingStart)
            return;
        (loadingStart, IsLoaded, loadingSince) = (true, false, Stopwatch.GetTimestamp());
        battleLogic.IsOverFight = true;
        StopAllRoutines();
        ScriptScreenEvents.Raise("HIDE_BATTLE_WIND", new JsonObject());
        StartRoutine(ReStartIE());
    }

    /// <summary>Lets go of the battle for good. Harmless the second time.</summary>
    public bool ShutOut()
    {
        Event.deregisterIn(this);
        StopAllRoutines();
        RemoveTransitionEvent();
        ForgetBattle();
        BattleMapManager.Instance.DestroyClips();
        BattleWarriorManager.Instance.WarriorName_Clean();
        m_BattleSkillsManager.DestroyBattleRes();
        Game.Current.Objects.Destroy(battleLogic);
        return true;
    }

    private IEnumerator ReStartIE()
    {
        // The request may have come from within a step of the fight, and what is destroyed leaves at the end of its frame.
        yield return null;
        if (!TryOrAbandon(TakeDown))
            yield break;
        yield return BattleLoading();
    }

    private void TakeDown()
    {
        Game.Current.Objects.Destroy(Owner.Child(TalkHolder));
        BattleCGManager.Instance.DestoryCGPrefab();
        // One that ended during the loading would get into the new pool, and step before the new soldiers instead of after them.
        foreach (var skillObject in battleLogic.Owner.GetBelow<CSummon>().ToArray())
            Game.Current.Objects.Destroy(skillObject.Owner);
        battleLogic.ResetData(isReStart: true);
        ReturnUnitObjectToPool(BothCamps);
        Time.Scale = 1f;
        var changing = Util.ConvertScriptValue<int>(Util.CallMethod("GlobalFunc", "GetReLoadChangeCamp")?.FirstOrDefault());
        pools.ReturnCacheUnitToPool(changing);
        pools.ReturnCacheObjectToPool();
        pools.ClearBattlePreaLoadResDic(changing);
        ForgetBattle();
        BattleMusic.Begin();
    }

    private void ReturnUnitObjectToPool(int camp)
    {
        WithdrawAll(troop => camp == BothCamps || troop.Camp == camp);
        SetPause(false);
        battleLogic.IsOverFight = true;
    }

    private void ForgetBattle()
    {
        input.ClearData();
        TroopObjDic.Clear();
        mAllUnitTransDic.Clear();
        (TroopTotalHp, TroopOpTotalHp) = (0, 0);
        (godSkillCutInObject, godSkillObject, m_Light_God, godSkillId) = (null, null, null, 0);
    }
}
