using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// One soldier on the battlefield. Everything outside his own class acts on him through the operations here, and a kind of soldier differs
/// only in what it overrides. This file has his life: made once with his figure, begun by <see cref="init"/>, reset, and stripped off.
/// </summary>
public abstract partial class CUnit : CunitBase
{
    /// <summary>Where the feet of a standing soldier are.</summary>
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

    /// <summary>How many skill objects cast in his name. Until they are gone his figure gets no other life.</summary>
    internal int m_activeSummons;

    /// <summary>His troop has begun to remove him.</summary>
    public bool To_Be_Destroyed;

    public BattlefieldLogic BFLogic { get; private set; } = null!;

    /// <summary>What he was made from.</summary>
    public UnitInfo BattleUnitInfo { get; private set; } = null!;

    public BattleProviderManager ProviderMgr { get; private set; } = null!;

    /// <summary>Those who are told of every change of his effects; see <see cref="OnUpdateAttribute"/>.</summary>
    public List<CUnit> ObserveList { get; } = [];

    public Vector3 Position => Owner.Position;

    protected bool IsFighting => !m_Pause && BFLogic is { IsFighting: true };

    public AttributeManager GetAttributeManager() => m_AttributeManager;

    /// <summary>What the battle itself calls them; the two names above are the scripts'.</summary>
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
        m_rotateSpeed = TurnEasing.RateFor(info._radius);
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
    /// His troop goes back into formation. He keeps his wounds, his mana, his troop's morale, and the count of what he has done and
    /// suffered; in all else he is as he was before the fight.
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

    /// <summary>Ends all that would go on by itself until the next wave. His agent opens again at its first check in that.</summary>
    internal virtual void EndWave()
    {
        CleanAllAttribute();
        RemoveSuppressStatus();
        m_BufferManager.EndWave();
        StopRoutinesOfSoldier();
        foreach (var tree in ArrayBehaviorTree)
            tree?.StopAllRoutines();
        Navigation?.Close();
    }

    /// <summary>His troop calls it in every step until it removes him.</summary>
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

    /// <summary>Before he is parked.</summary>
    public bool ClearUnitData()
    {
        StopRoutinesOfSoldier();
        RemoveAllFightInfoExt();
        RemoveSpeechBubble();
        m_BufferManager.ClearData();
        return true;
    }

    /// <summary>Leaves the bare figure, on which another soldier can be made at once.</summary>
    public bool RemoveComponent()
    {
        CleanAllAttribute();
        ClearUnitData();
        m_PassivenessManager.ClearData();
        HideSkins();
        m_StatusManager.PlayIdle(iForce: true);
        StripPresentation();
        ReleaseToPool();
        return true;
    }

    /// <summary>
    /// Off while he is parked: one who was withdrawn alive would walk on below the field. By the end of a battle most are parked.
    /// </summary>
    internal void SetFixedUpdates(bool isOn) =>
        Steering.Enabled = Attributes.Enabled = m_BufferManager.Enabled = m_StatusManager.Enabled = isOn;

    public void SetUnitCamp(int nCamp)
    {
        m_camp = nCamp;
        Navigation?.SetUnitCamp(nCamp);
    }

    /// <summary>Puts him where he begins; if that is inside a rock, beside it. Gives the place.</summary>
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

    /// <summary>Nothing that held or was meant for the soldier of the last life reaches this one.</summary>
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
        (m_BehaviorTreeReady, IsOpenRotate, IsOpenAIMove, lerp_tm) = (true, true, false, 0f);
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

    private void ReleaseToPool()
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
