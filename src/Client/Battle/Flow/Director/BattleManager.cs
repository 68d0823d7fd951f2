using Engine;
using Zaro;

namespace GameHost;

/// <summary>
/// Controls a battle: loads it, adds and removes all troops, starts the fight when scripts request it, brings the next wave and clears the
/// field. The fight itself runs in <see cref="BattlefieldLogic"/>.
/// </summary>
public sealed partial class BattleManager : Component
{
    private const int Own = (int)Camp.Self;
    private const int Enemy = (int)Camp.Enemy;
    private const int BothCamps = 0;

    /// <summary>Finds a soldier by its scene object.</summary>
    public readonly Dictionary<SceneObject, CUnit> mAllUnitTransDic = [];

    public readonly BattleSkillsManager m_BattleSkillsManager = BattleSkillsManager.Instance;
    public readonly ConfigManager m_ConfigManager = InstanceManager.Config;

    /// <summary>A <see cref="SceneName"/>; <c>Battle</c> once loading has started.</summary>
    public int m_modeOfOperation;

    private readonly BattleResourcesManager input = BattleResourcesManager.Instance;
    private readonly BattlePrefabManager pools = BattlePrefabManager.Instance;
    private readonly LevelManager levelManager = Facade.AddManager<LevelManager>(ManagerName.Level);

    private SceneObject battleField = null!;
    private BattlefieldLogic battleLogic = null!;

    public bool Pause { get; set; }

    /// <summary>Set by scripts.</summary>
    public bool IsGameOver { get; set; }

    /// <summary>Exists as long as this component; destroyed with the battle.</summary>
    public BattlefieldLogic GetBattlefieldLodgic() => battleLogic;

    /// <summary>Ends the deployment and starts the fight. False when the battle has been destroyed.</summary>
    public bool fightStart()
    {
        if (!battleLogic.Exists())
            return false;
        input.DeploymentSlots.Show(false);
        return nextFightStart();
    }

    /// <summary>Starts the fight of the current wave, without ending a deployment first.</summary>
    public bool nextFightStart()
    {
        foreach (var troop in TroopObjDic.Values)
            troop.ApplyStartingMorale();
        battleLogic.StartFight();
        SetPause(false);
        return true;
    }

    /// <summary>Sets the server's random number for this fight. It seeds the fight and is part of the result's signature.</summary>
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
        battleField = Owner.Child("battlefield")
            ?? throw new InvalidDataException($"The object \"{Owner.Name}\" has no child \"battlefield\".");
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
