using Engine;

namespace GameHost;

/// <summary>
/// The fight of one battle scene: ready, started, over, and ready again for the next wave or another try. It sits on the
/// battlefield, owns what all soldiers share, and its fixed step moves the whole battle.
/// </summary>
public sealed partial class BattlefieldLogic : Component
{
    private const uint FieldSize = 128;
    private const uint CellSize = 4;

    public readonly BattleGridMgr m_battleGridMgr = new(FieldSize, FieldSize, CellSize, CellSize);
    public readonly AmbushManager m_AmbushManager = new();

    /// <summary>Made when the fight is ready.</summary>
    public BattleSkillsLogic m_skillLogic = null!;

    /// <summary>Covers all waves. Made with the director.</summary>
    public BattlefieldReports m_BattlefieldReports = null!;

    public BuildingManager? m_BuildingManager;

    private BattleManager battleManager = null!;

    public bool ReadyFight_Bool { get; set; }

    public bool StartFight_Bool { get; set; }

    /// <summary>Decided, or given up.</summary>
    public bool OverFight { get; set; }

    public bool IsOverFight { get => OverFight; set => OverFight = value; }

    /// <summary>Started and not over; it may be paused.</summary>
    public bool IsFighting => ReadyFight_Bool && StartFight_Bool && !OverFight;

    /// <summary>The camp that won the battle; 0 until then.</summary>
    public int FightResult { get; set; }

    /// <summary>Seconds that this wave has been fought.</summary>
    public float CurBattleTime { get; set; }

    /// <summary>Over all waves, without the time between them.</summary>
    internal long StepsFought { get; private set; }

    /// <summary>The director's troops.</summary>
    public Dictionary<uint, CTroop> TroopObjDic { get; set; } = [];

    public Dictionary<string, CAmbush>? AmbushDic { get; private set; }

    public CommonSkillsLogic CommonSkillsLogic { get; private set; } = null!;

    public HeroBehaviorManager HeroBehaviorMgr { get; private set; } = null!;

    // What soldiers look like when they are turned to stone, ice and gold.
    public SceneObject? Petrifaction { get; private set; }

    public SceneObject? Frozen { get; private set; }

    public SceneObject? GoldStone { get; private set; }

    private readonly BattleResourcesManager input = BattleResourcesManager.Instance;

    public void SetBattleManager(BattleManager battleManager)
    {
        this.battleManager = battleManager;
        m_BattlefieldReports ??= new BattlefieldReports(battleManager);
    }

    public BattleGridMgr GetBattleGridManager() => m_battleGridMgr;

    protected override void OnFixedStep()
    {
        StepProjectiles();
        if (Pause || !IsFighting)
            return;
        StepsFought++;
        CurBattleTime += Time.FixedStep;
        m_BattlefieldReports.UpdateTotalTime(Time.FixedStep);
        var winner = CheckVictoryCondition(input.m_BattleVictoryCondition);
        if (winner == Undecided)
            StepBattlefield();
        else
            Decide(winner);
    }

    protected override void OnDestroyed()
    {
        Time.Scale = 1f; // also when it is left in a pause
        CommonSkillsLogic?.ClearData();
        HeroBehaviorMgr?.UnInit();
        m_BattlefieldReports?.DestoryData();
        unitMap.Clear();
        projectileObjList.Clear();
        m_battleGridMgr.RemoveAll();
        SoundController.Instance?.BGMStop();
    }

    private void StepBattlefield()
    {
        m_battleGridMgr.Update();
        m_AmbushManager.UpdateExt();
        m_BuildingManager?.UpdateExt();
        m_skillLogic.UpdateExt(TroopObjDic, false);
        UpdateFightLogic();
        HeroBehaviorMgr.Tick();
        BattleReliefTroopsManager.Instance.UpdateExt(CurBattleTime);
    }
}
