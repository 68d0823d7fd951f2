using Engine;

namespace GameHost;

/// <summary>
/// The fight of a battle scene. It is prepared, started and over, and then prepared again for the next wave or a restart. Holds the state
/// that all soldiers share; its fixed step updates the whole battle.
/// </summary>
public sealed partial class BattlefieldLogic : Component
{
    private const uint FieldSize = 128;
    private const uint CellSize = 4;

    public readonly BattleGridMgr m_battleGridMgr = new(FieldSize, FieldSize, CellSize, CellSize);
    public readonly AmbushManager m_AmbushManager = new();

    /// <summary>Null until <see cref="ReadyFight"/>.</summary>
    public BattleSkillsLogic m_skillLogic = null!;

    /// <summary>Statistics over all waves. Null until <see cref="SetBattleManager"/>.</summary>
    public BattlefieldReports m_BattlefieldReports = null!;

    public BuildingManager? m_BuildingManager;

    private BattleManager battleManager = null!;

    public bool ReadyFight_Bool { get; set; }

    public bool StartFight_Bool { get; set; }

    /// <summary>The fight was decided or abandoned.</summary>
    public bool OverFight { get; set; }

    public bool IsOverFight { get => OverFight; set => OverFight = value; }

    /// <summary>Whether the fight has started and is not over. It may be paused.</summary>
    public bool IsFighting => ReadyFight_Bool && StartFight_Bool && !OverFight;

    /// <summary>Camp that has won the battle; 0 until it is decided.</summary>
    public int FightResult { get; set; }

    /// <summary>Duration of the current wave's fight, in seconds.</summary>
    public float CurBattleTime { get; set; }

    /// <summary>Number of fixed steps in which the armies have fought, over all waves. The time between waves does not count.</summary>
    internal long StepsFought { get; private set; }

    /// <summary>The same dictionary as <see cref="BattleManager.TroopObjDic"/>.</summary>
    public Dictionary<uint, CTroop> TroopObjDic { get; set; } = [];

    public Dictionary<string, CAmbush>? AmbushDic { get; private set; }

    public CommonSkillsLogic CommonSkillsLogic { get; private set; } = null!;

    public HeroBehaviorManager HeroBehaviorMgr { get; private set; } = null!;

    // Sample objects with the materials for petrified, frozen and gilded soldiers.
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
        if (waveWinner == Undecided)
            waveWinner = CheckVictoryCondition(input.m_BattleVictoryCondition);
        if (waveWinner == Undecided || LoserHasNextWave(waveWinner) && IsOnlyRising(waveWinner))
            StepBattlefield();
        else
            EndFight(waveWinner);
    }

    protected override void OnDestroyed()
    {
        Time.Scale = 1f; // the battle may be left while it is paused or sped up
        CommonSkillsLogic?.ClearData();
        HeroBehaviorMgr?.UnInit();
        m_BattlefieldReports?.DestoryData();
        unitMap.Clear();
        projectiles.Clear();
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
