using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Members that only scripts call.</summary>
public sealed partial class BattleManager
{
    /// <summary>Start time of the scripts' stopwatch.</summary>
    public DateTime sysTime;

    public bool GetPause() => Pause;
    public bool GetIsGameOver() => IsGameOver;
    public bool Fighting() => true;
    public void SetBeginTime() => sysTime = DateTime.Now;

    /// <summary>Seconds since <see cref="SetBeginTime"/> without the full minutes: always below 60.</summary>
    public float GetIntervalTime()
    {
        var passed = DateTime.Now - sysTime;
        return passed.Seconds + passed.Milliseconds * 0.001f;
    }

    // Deployment
    public List<CorpsData> GetCorpsOwerDataList() => input.CorpsDataList;
    public List<CorpsData> GetCorpsOppDataList() => input.CorpsOppDataList;

    /// <summary>
    /// Creates the troop of one of the player's corps that is not on the field. It stands on the first frame until it is moved, and joins
    /// the army when <see cref="SetForcesPosition"/> confirms it. Null if the corps is not available.
    /// </summary>
    public CTroop? WereInFormations(int cid, uint tid, float x, float y, float z, int camp, bool operate)
    {
        if (FindOwnCorps(tid) is not { DoBattle: false, Enable: true } corps || corps.BaseId != cid)
            return null;
        if (input.CreateOwnRecord(corps, camp) is not { } record)
            return null;
        record._placeID = 1;
        var troop = Attend_A_War(record, nSupportTroop: false);
        troop?._WereInFormations = true;
        return troop;
    }

    // Deployment slots
    public Dictionary<string, uint> GetEmbattleTableDic() => Board.Troops;
    public string GetEmptyEmbattleTableString() => Board.FindSlotName(0);
    public Vector3 GetEmptyEmbattleTablePosition() => GetEmbattlePosition(Own, GetEmptyEmbattleTableString());
    public bool UpdateEmbattleTableStatus(int status) => Board.DrawAll(status);
    public SceneObject? GetUiGameObject(string name) => pools.GetBattleUIEffectObject(name);

    // Troops
    public int GetCardID(uint tid) => FindTroop(tid)?.Cid ?? 0;

    /// <summary>Also finds the player's corps that are not on the field; 0 if unknown.</summary>
    public int GetCorpsID(uint tid) => FindTroop(tid)?.CorpsID ?? FindOwnCorps(tid)?.CorpsId ?? 0;

    // Waves
    public int GetCurBattleMonsterID() => input.mCurNpcGroupInfo?._groupid ?? 0;

    // Weapons
    public SceneObject? GetGodSkillObject() => godSkillObject;
    public SceneObject? GetGodSkillCutInObject() => godSkillCutInObject;

    /// <summary>Id of the hero that the loaded skill object belongs to; 0 for none.</summary>
    public int GetGodSkillId() => godSkillId;
}
