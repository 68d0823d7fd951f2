using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A soldier on the battlefield. Other classes act on it through the members here, and unit types differ only in what they override. This
/// file contains its life cycle: creation together with the figure, the start of each life by <see cref="init"/>, the reset between waves,
/// and the removal from the figure.
/// </summary>
public abstract partial class CUnit : CunitBase
{
    /// <summary>Y coordinate of a soldier that stands on the ground.</summary>
    public const float GroundHeight = 0.08f;

    private const float DefaultAttackDistance = 13f;

    public AttributeManager m_AttributeManager = null!;
    public BufferManager m_BufferManager = null!;
    public PassivenessManager m_PassivenessManager = null!;
    public InitiativenessManager m_InitiativenessManager = null!;
    public StatusManager m_StatusManager = null!;
    public BattleManager m_battleManager = null!;

    public bool m_IsShowDamage;
    public bool mlog;

    /// <summary>
    /// Number of skill objects, such as totems, that cast on the soldier's behalf. While there are any, its pooled figure is not reused for
    /// another soldier.
    /// </summary>
    internal int m_activeSummons;

    /// <summary>True when the troop has started to remove the soldier.</summary>
    public bool To_Be_Destroyed;

    public BattlefieldLogic BFLogic { get; private set; } = null!;

    /// <summary>The record that the soldier was created from.</summary>
    public UnitInfo BattleUnitInfo { get; private set; } = null!;

    public BattleProviderManager ProviderMgr { get; private set; } = null!;

    /// <summary>Soldiers that are notified of every change of this soldier's effects; see <see cref="OnUpdateAttribute"/>.</summary>
    public List<CUnit> ObserveList { get; } = [];

    public Vector3 Position => Owner.Position;

    protected bool IsFighting => !m_Pause && BFLogic is { IsFighting: true };

    public AttributeManager GetAttributeManager() => m_AttributeManager;

    /// <summary>The soldier's attribute manager. C# code uses this name; the two other names are for scripts.</summary>
    internal AttributeManager Attributes => m_AttributeManager;

    public BufferManager GetBufferManager() => m_BufferManager;

    public PassivenessManager GetPassivenessManager() => m_PassivenessManager;

    public InitiativenessManager GetInitiativenessManager() => m_InitiativenessManager;

    public StatusManager GetStatusManager() => m_StatusManager;

    public T? GetProvider<T>() where T : class => ProviderMgr.Get<T>();

    public override void init(uint tid, uint id, string name, int mid, string scripts, BattleManager gameMgr, UnitInfo info)
    {
        BattleUnitInfo = info;
        base.init(tid, id, name, mid, scripts, gameMgr, info);
        (m_battleManager, BFLogic) = (gameMgr, gameMgr.GetBattlefieldLodgic());
        Attributes.SetBaseAtkSpeed(info._baseAtkSpeed);
        m_rotateSpeed = UnitTurnEasing.RateFor(info._radius);
        ResetLife();
        SetUpFigure();
        StandReady();
        m_PassivenessManager.Init();
        m_BufferManager.Init(false);
        m_InitiativenessManager.Init(this);
        SetUpNavigation();
        SetUpPresentation();
    }

    /// <summary>
    /// Resets the soldier when its troop returns to its formation. HP, mana, morale and statistics are kept; everything else is as before
    /// the fight.
    /// </summary>
    public virtual void ReSetData()
    {
        StandReady();
        StopSounds();
        m_goalPosition = Position;
        CleanAllAttribute();
        m_InitiativenessManager.ResetSkillData();
        m_PassivenessManager.ResetData();
        RemoveAllFightInfoExt();
        CloseMoveMent();
    }

    /// <summary>
    /// Ends all actions and effects of the soldier at the end of a wave, so that none continues in the next. Also closes the navigation
    /// agent, which opens again at its first check in the next wave.
    /// </summary>
    internal virtual void EndWave()
    {
        CleanAllAttribute();
        RemoveSuppressStatus();
        m_jump = false;
        m_BufferManager.EndWave();
        StopRoutinesOfSoldier();
        foreach (var tree in ArrayBehaviorTree)
            tree?.StopAllRoutines();
        Navigation?.Close();
    }

    /// <summary>Called by the troop in every step, until it removes the soldier.</summary>
    public void UpdateExt()
    {
        if (IsFighting)
            ProcessHits();
    }

    public virtual void CleanAllAttribute()
    {
        if (m_BufferManager.Exists())
            m_BufferManager.CleanAllAttribute();
    }

    /// <summary>Clears routines, hits and effects before the soldier is parked.</summary>
    public bool ClearUnitData()
    {
        StopRoutinesOfSoldier();
        RemoveAllFightInfoExt();
        RemoveSpeechBubble();
        m_BufferManager.ClearData();
        return true;
    }

    /// <summary>Removes all components of the soldier from the figure, on which another soldier can then be created at once.</summary>
    public bool RemoveComponent()
    {
        CleanAllAttribute();
        ClearUnitData();
        m_PassivenessManager.ClearData();
        HideSkins();
        m_StatusManager.PlayIdle(iForce: true);
        StripPresentation();
        DestroyComponents();
        return true;
    }

    /// <summary>
    /// Enables or disables the fixed steps of the soldier's components. They are disabled while it is parked: a soldier withdrawn alive
    /// would continue to walk under the field, and by the end of a battle most soldiers are parked.
    /// </summary>
    internal void SetFixedUpdates(bool isOn) =>
        Steering.Enabled = Attributes.Enabled = m_BufferManager.Enabled = m_StatusManager.Enabled = isOn;

    public void SetUnitCamp(int nCamp)
    {
        m_camp = nCamp;
        Navigation?.SetUnitCamp(nCamp);
    }

    /// <summary>Places the soldier at its start or, if that is inside an obstacle, next to it. Returns the position.</summary>
    public Vector3 HandleOnInitPostion(Vector3 pos, Quaternion nQuaternion)
    {
        (Owner.Position, Owner.Rotation) = (FindPointOutsideObstacle(pos), nQuaternion);
        return Owner.Position;
    }

    protected override void OnCreate()
    {
        ProviderMgr = new BattleProviderManager(this);
        ProviderMgr.Register(Steering = Owner.Add<UnitAiFindPath>());
        ProviderMgr.Init();
        m_AttributeManager = Owner.Add<AttributeManager>();
        m_BufferManager = Owner.Add<BufferManager>();
        m_PassivenessManager = Owner.Add<PassivenessManager>();
        m_InitiativenessManager = Owner.Add<InitiativenessManager>();
        m_StatusManager = Owner.Add<StatusManager>();
        AddNavigation();
        FindFigureParts();
    }

    protected override void OnFixedStep()
    {
        m_BufferManager.SetLog(mlog);
        if (!m_Pause && UnitIsDead())
            UnitDead();
    }

    /// <summary>
    /// Prepares the soldier's figure for a new life: clears everything that affected the soldier of the last life, or was meant for it.
    /// </summary>
    private void ResetLife()
    {
        StopRoutinesOfSoldier();
        RemoveAllFightInfoExt();
        To_Be_Destroyed = iResurgence = iActionSkilling = false;
        _skillTime = 0f;
        if (m_sharedUnit?.m_sharedUnit == this)
            m_sharedUnit.m_sharedUnit = null;
        m_sharedUnit = m_strikeBackTarget = null;
        CurTargetBuilding = null;
        ObserveList.Clear();
        BehaviorTreeStrList.Clear();
        CloseMoveMent();
    }

    private void StandReady()
    {
        m_StatusManager.PlayIdle(iForce: true);
        m_StatusManager.SetIsCanAttack(false);
        m_BehaviorTreeReady = true;
        IsOpenRotate = true;
        IsOpenAIMove = false;
        lerp_tm = 0f;
        CurTargetUnit = CharmTargetUnit = null;
        (m_curSkillId, m_skillTreeChangeType) = (0, SkillTreeChangeType.None);
        (SqrAttDistance, m_moveType) = (DefaultAttackDistance * DefaultAttackDistance, MoveType.Normal_Move);
    }

    private void StopRoutinesOfSoldier()
    {
        StopAllRoutines();
        m_StatusManager.StopAllRoutines();
        m_skillHiteList.Clear();
    }

    private void DestroyComponents()
    {
        CloseMoveMent();
        RemoveNavigation();
        ReadOnlySpan<Component?> parts =
        [
            Steering, Attributes, m_BufferManager, m_PassivenessManager, m_InitiativenessManager, m_StatusManager,
            m_EffectManager, uiPanelManager, this,
        ];
        foreach (var part in parts)
            Game.Current.Objects.Destroy(part);
    }
}
