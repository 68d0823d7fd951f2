using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// One soldier on the battlefield. Everything outside his own class acts on him through the operations here, and a kind of soldier differs
/// only in what it overrides. This file has his life: made once with his figure, begun by <see cref="init"/>, reset, and stripped off.
/// </summary>
public partial class CUnit : CunitBase
{
    /// <summary>Where the feet of a standing soldier are.</summary>
    public const float GroundHeight = 0.08f;

    public AttributeManager m_AttributeManager = null!;
    public BufferManager m_BufferManager = null!;
    public PassivenessManager m_PassivenessManager = null!;
    public InitiativenessManager m_InitiativenessManager = null!;
    public StatusManager m_StatusManager = null!;
    public BattleManager m_battleManager = null!;

    public bool m_IsShowDamage;
    public bool mlog;

    /// <summary>His troop has begun to remove him.</summary>
    public bool To_Be_Destroyed;

    public BattlefieldLogic BFLogic { get; private set; } = null!;

    /// <summary>What he was made from.</summary>
    public UnitInfo BattleUnitInfo { get; private set; } = null!;

    public BattleProviderManager ProviderMgr { get; private set; } = null!;

    /// <summary>Those who are told of every change of his effects; see <see cref="OnUpdateAttribute"/>.</summary>
    public List<CUnit> ObserveList { get; } = [];

    public Vector3 Position => Owner.Position;

    public AttributeManager GetAttributeManager() => m_AttributeManager;

    public BufferManager GetBufferManager() => m_BufferManager;

    public PassivenessManager GetPassivenessManager() => m_PassivenessManager;

    public InitiativenessManager GetInitiativenessManager() => m_InitiativenessManager;

    public StatusManager GetStatusManager() => m_StatusManager;

    public T? GetProvider<T>() where T : class => ProviderMgr.Get<T>();

    public override void init(uint tid, uint id, string name, int mid, string scripts, BattleManager gameMgr, UnitInfo info) =>
        throw new NotImplementedException();

    /// <summary>His troop goes back into formation.</summary>
    public virtual void ReSetData() => throw new NotImplementedException();

    /// <summary>His troop calls it in every step until it removes him.</summary>
    public virtual void UpdateExt()
    {
    }

    public virtual void CleanAllAttribute() => throw new NotImplementedException();

    /// <summary>Before he is parked.</summary>
    public virtual bool ClearUnitData() => throw new NotImplementedException();

    /// <summary>Leaves the bare figure.</summary>
    public virtual bool RemoveComponent() => throw new NotImplementedException();

    public void SetUnitCamp(int nCamp) => throw new NotImplementedException();

    public Vector3 HandleOnInitPostion(Vector3 pos, Quaternion nQuaternion) => throw new NotImplementedException();

    protected override void OnCreate() => throw new NotImplementedException();

    protected override void OnFixedStep() => throw new NotImplementedException();
}
