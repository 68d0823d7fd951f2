using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>What only scripts could call.</summary>
public sealed partial class BattleManager
{
    /// <summary>When the scripts started their stopwatch.</summary>
    public DateTime sysTime;

    public bool GetPause() => Pause;
    public bool GetIsGameOver() => IsGameOver;
    public bool Fighting() => true;
    public void SetBeginTime() => sysTime = DateTime.Now;

    /// <summary>Seconds since <see cref="SetBeginTime"/>, without the whole minutes.</summary>
    public float GetIntervalTime()
    {
        var passed = DateTime.Now - sysTime;
        return passed.Seconds + passed.Milliseconds * 0.001f;
    }

    // Deployment
    public List<CorpsData> GetCorpsOwerDataList() => input.CorpsDataList;
    public List<CorpsData> GetCorpsOppDataList() => input.CorpsOppDataList;

    /// <summary>
    /// Makes the troop of one of the player's corps that is not on the field. It stands on the first frame until it is moved, and
    /// belongs to the army once <see cref="SetForcesPosition"/> has confirmed it.
    /// </summary>
    public CTroop? WereInFormations(int cid, uint tid, float x, float y, float z, int camp, bool operate)
    {
        if (FindOwnCorps(tid) is not { DoBattle: false, Enable: true } corps || corps.BaseId != cid)
            return null;
        if (input.OwnRecord(corps, camp) is not { } record)
            return null;
        record._placeID = 1;
        var troop = Attend_A_War(record, nSupportTroop: false);
        troop?._WereInFormations = true;
        return troop;
    }

    // Frames
    public Dictionary<string, uint> GetEmbattleTableDic() => Table.Troops;
    public string GetEmptyEmbattleTableString() => Table.FrameOf(0);
    public Vector3 GetEmptyEmbattleTablePosition() => GetEmbattlePosition(Own, GetEmptyEmbattleTableString());
    public bool UpdateEmbattleTableStatus(int status) => Table.DrawAll(status);
    public SceneObject? GetUiGameObject(string name) => pools.GetBattleUIEffectObject(name);

    // Troops
    public int GetCardID(uint tid) => FindTroop(tid)?.Cid ?? 0;

    /// <summary>Also knows the player's corps that do not stand on the field.</summary>
    public int GetCorpsID(uint tid) => FindTroop(tid)?.CorpsID ?? FindOwnCorps(tid)?.CorpsId ?? 0;

    // Waves
    public int GetCurBattleMonsterID() => input.mCurNpcGroupInfo?._groupid ?? 0;

    // Weapons
    public SceneObject? GetGodSkillObject() => godSkillObject;
    public SceneObject? GetGodSkillCutInObject() => godSkillCutInObject;

    /// <summary>The hero whose skill object is parked.</summary>
    public int GetGodSkillId() => godSkillId;
}
