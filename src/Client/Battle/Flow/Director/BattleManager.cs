using Engine;

namespace GameHost;

/// <summary>
/// The director of a battle. It loads it, is the one door through which troops come and go, starts the fight when the scripts say so,
/// brings the next wave and clears the field. The fight itself is <see cref="BattlefieldLogic"/>'s.
/// </summary>
public sealed partial class BattleManager : Component
{
    /// <summary>Every soldier by his object, for those who have only met that.</summary>
    public readonly Dictionary<SceneObject, CUnit> mAllUnitTransDic = [];

    public readonly BattleSkillsManager m_BattleSkillsManager = BattleSkillsManager.Instance;
    public readonly ConfigManager m_ConfigManager = InstanceManager.Config;

    /// <summary>A <see cref="SceneName"/>: that of the battle from its loading on.</summary>
    public int m_modeOfOperation;

    /// <summary>The light of the hero's skill, parked at the camera.</summary>
    public SceneObject? m_Light_God;

    private BattlefieldLogic battleLogic = null!;

    /// <summary>The troops on the field, by their number. The fight loop shares this table.</summary>
    public Dictionary<uint, CTroop> TroopObjDic { get; } = [];

    // The full health of all troops that have joined a side.
    public int TroopTotalHp { get; set; }

    public int TroopOpTotalHp { get; set; }

    public bool Pause { get; set; }

    /// <summary>Set by the scripts.</summary>
    public bool IsGameOver { get; set; }

    /// <summary>There from the director's creation on; destroyed with the battle.</summary>
    public BattlefieldLogic GetBattlefieldLodgic() => battleLogic;

    public bool GetPause() => Pause;

    public bool GetIsGameOver() => IsGameOver;

    public bool Fighting() => true;

    public SceneObject? GetLight_God() => m_Light_God;

    public SceneObject? GetGodSkillObject() => throw new NotImplementedException();

    public SceneObject? GetGodSkillCutInObject() => throw new NotImplementedException();

    public SceneObject? GetGodEffectPoint() => throw new NotImplementedException();

    public int GetGodSkillId() => throw new NotImplementedException();

    public void SetPause(bool pause) => throw new NotImplementedException();

    public CTroop? Attend_A_War(UnitSquareInfo record, bool nSupportTroop) => throw new NotImplementedException();

    public CTroop? AddNewTroop(DynamicMonsterData data, System.Numerics.Vector3 targetPositon, System.Numerics.Quaternion quaternion, int nCamp) =>
        throw new NotImplementedException();

    public CTroop? AddOneNewTroop(CorpsData? nCorpsData, int nCamp) => throw new NotImplementedException();

    public bool Withdraw_A_War(uint tid, SceneName nSceneName) => throw new NotImplementedException();

    public bool Withdraw_A_War_Callback(uint tid, int corpsID) => true;

    public bool FindTroop(Dictionary<uint, CTroop> campObjDic, int camp) => throw new NotImplementedException();

    public CTroop? FindTroop(uint tid) => TroopObjDic.GetValueOrDefault(tid);

    public int GetCardID(uint tid) => throw new NotImplementedException();

    public int GetCorpsID(uint tid) => throw new NotImplementedException();

    public int GetCurBattleIndex() => throw new NotImplementedException();

    public int GetCurBattleMonsterID() => throw new NotImplementedException();

    public void LoadingNextBattle(int nCamp) => throw new NotImplementedException();

    public bool BattleGameOver() => throw new NotImplementedException();

    /// <summary>Gives up a battle that cannot go on: the scripts tell the player and lead him home.</summary>
    public void Abandon(string reason) => throw new NotImplementedException();
}
