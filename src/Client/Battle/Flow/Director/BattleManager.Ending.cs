using System.Collections;
using System.Diagnostics;
using System.Text.Json.Nodes;
using Engine;
using Zaro;

namespace GameHost;

/// <summary>Clears the battlefield: after a battle, for a restart, and when the scene is left.</summary>
public sealed partial class BattleManager
{
    /// <summary>
    /// Cleans up some time after the fight: removes the player's troops, but leaves the enemy's visible behind the result screen.
    /// </summary>
    public bool BattleGameOver()
    {
        BattleMusicPlayer.End();
        ReturnUnitObjectToPool(Own);
        ClearSupportTroop();
        StartRoutine(pools.ReturnPrefab());
        return true;
    }

    /// <summary>Removes the soldiers of all support troops from the field.</summary>
    public void ClearSupportTroop()
    {
        foreach (var troop in TroopObjDic.Values.Where(troop => troop.SupportTroop))
            troop.RemoveAllUnit(SceneName.Battle);
    }

    /// <summary>Restarts the battle in the current scene: removes everything except the terrain, and loads it again.</summary>
    public void onSceneReLoading(int mapID)
    {
        if (cannotRestart)
            return;
        cannotRestart = true;
        IsLoaded = false;
        loadingSince = Stopwatch.GetTimestamp();
        battleLogic.IsOverFight = true;
        StopAllRoutines();
        GameToScreenEventSender.Raise("HIDE_BATTLE_WIND", new JsonObject());
        StartRoutine(ReStartIE());
    }

    /// <summary>Releases everything that belongs to the battle. Can be called more than once.</summary>
    public bool ShutOut()
    {
        Event.deregisterIn(this);
        StopAllRoutines();
        RemoveTransitionEvent();
        BattleMusicPlayer.End();
        ClearBattleData();
        BattleMapManager.Instance.DestroyClips();
        BattleWarriorManager.Instance.WarriorName_Clean();
        m_BattleSkillsManager.DestroyBattleRes();
        Game.Current.Objects.Destroy(battleLogic);
        return true;
    }

    private IEnumerator ReStartIE()
    {
        // A restart can be requested from within a fixed step, and destroyed objects only disappear at the end of the frame.
        yield return null;
        if (!TryOrAbandon(ClearForRestart))
            yield break;
        yield return BattleLoading();
    }

    private void ClearForRestart()
    {
        Game.Current.Objects.Destroy(Owner.Child(TalkHolder));
        BattleCGManager.Instance.DestoryCGPrefab();
        // A summon that ended during loading would return to the new pool, and step before the new soldiers instead of after them.
        foreach (var skillObject in battleLogic.Owner.GetInSubtree<CSummon>().ToArray())
            Game.Current.Objects.Destroy(skillObject.Owner);
        battleLogic.ResetData(isReStart: true);
        ReturnUnitObjectToPool(BothCamps);
        Time.Scale = 1f;
        var changing = Util.ConvertScriptValue<int>(Util.CallMethod("GlobalFunc", "GetReLoadChangeCamp")?.FirstOrDefault());
        pools.ReturnCacheUnitToPool(changing);
        pools.ReturnCacheObjectToPool();
        pools.ClearBattlePreaLoadResDic(changing);
        ClearBattleData();
        BattleMusicPlayer.Begin();
    }

    private void ReturnUnitObjectToPool(int camp)
    {
        WithdrawAll(troop => camp == BothCamps || troop.Camp == camp);
        SetPause(false);
        battleLogic.IsOverFight = true;
    }

    private void ClearBattleData()
    {
        input.ClearData();
        TroopObjDic.Clear();
        mAllUnitTransDic.Clear();
        (TroopTotalHp, TroopOpTotalHp) = (0, 0);
        godSkillCutInObject = null;
        godSkillObject = null;
        m_Light_God = null;
        godSkillId = 0;
    }
}
