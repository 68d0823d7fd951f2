using Engine;
using Zaro;

namespace GameHost;

/// <summary>
/// The director of a battle. It loads it, is the one door through which troops come and go, starts the fight when the scripts say so,
/// brings the next wave and clears the field. The fight itself is <see cref="BattlefieldLogic"/>'s.
/// </summary>
public sealed partial class BattleManager : Component
{
    private const int Own = (int)Camp.Self;
    private const int Enemy = (int)Camp.Enemy;
    private const int BothCamps = 0;

    /// <summary>Every soldier by his object, for those who have only met that.</summary>
    public readonly Dictionary<SceneObject, CUnit> mAllUnitTransDic = [];

    public readonly BattleSkillsManager m_BattleSkillsManager = BattleSkillsManager.Instance;
    public readonly ConfigManager m_ConfigManager = InstanceManager.Config;

    /// <summary>A <see cref="SceneName"/>: that of the battle from its loading on.</summary>
    public int m_modeOfOperation;

    private readonly BattleResourcesManager input = BattleResourcesManager.Instance;
    private readonly BattlePrefabManager pools = BattlePrefabManager.Instance;
    private readonly LevelManager levelManager = Facade.AddManager<LevelManager>(ManagerName.Level);

    private SceneObject battleField = null!;
    private BattlefieldLogic battleLogic = null!;

    public bool Pause { get; set; }

    /// <summary>Set by the scripts.</summary>
    public bool IsGameOver { get; set; }

    /// <summary>There from the director's creation on; destroyed with the battle.</summary>
    public BattlefieldLogic GetBattlefieldLodgic() => battleLogic;

    /// <summary>Ends the deployment. False when the battle is gone.</summary>
    public bool fightStart()
    {
        if (!battleLogic.Exists())
            return false;
        input.Frames.Show(false);
        return nextFightStart();
    }

    public bool nextFightStart()
    {
        foreach (var troop in TroopObjDic.Values)
            troop.ApplyStartingMorale();
        battleLogic.StartFight();
        SetPause(false);
        return true;
    }

    /// <summary>The number that the server has given this fight. Its course and the check of its result depend on it.</summary>
    public void SetServerRandom(int number) => input.ServerRandomNum = number;

    public void SetPause(bool pause)
    {
        Pause = pause;
        if (battleLogic.Exists())
            battleLogic.SetPause(pause);
    }

    public bool PlayCG() => BattleCGManager.Instance.PlayBattleCG(BothCamps, false, Owner);

    protected override void OnCreate()
    {
        battleField = Owner.Child("battlefield") ?? throw new InvalidDataException($"\"{Owner.Name}\" has no \"battlefield\".");
        battleLogic = battleField.Add<BattlefieldLogic>();
        battleLogic.SetBattleManager(this);
        BattleCGManager.Instance.SetBattleManager(this);
        BattleMapManager.Instance.SetAttached(battleField.Child("terrain"));
        BattleReliefTroopsManager.Instance.SetBattleManager(this);
    }

    protected override void OnFirstFrame()
    {
        foreach (var handler in (string[])[nameof(onSceneInitFinish), nameof(onSceneReLoading), nameof(onLoadingStep)])
            Event.registerIn(handler, this, handler);
    }

    protected override void OnDestroyed() => ShutOut();

    private void fightReady()
    {
        var (ownLord, enemyLord) = (input.GetLordStruct(Own), input.GetLordStruct(Enemy));
        battleLogic.ReadyFight(this, input.AmbushDic, myWeaponData, otherWeaponData, null, null, ownLord, enemyLord);
        StartRoutine(battleLogic.TroopReadyFight());
    }
}
