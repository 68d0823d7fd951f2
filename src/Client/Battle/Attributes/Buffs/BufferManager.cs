using Engine;

namespace GameHost;

/// <summary>
/// The effects that one soldier carries: which of them land, how they stack, when they tick and end. What an attribute effect
/// does stands in <see cref="EffectRules"/>. Time runs in the fixed step, but effects end in the sweeps of his hit processing.
/// </summary>
public sealed partial class BufferManager : Component
{
    /// <summary>The update type of an immunity that ends by itself.</summary>
    public const int TimedImmunity = 1;

    private readonly ActiveEffectList<BattleFightInfo_Attribute> attributeList;
    private readonly ActiveEffectList<BattleFightInfo_Sequelae> sequelaeList;
    private readonly Immunities immunities = new();
    private bool log;

    public BufferManager() => (attributeList, sequelaeList) = (new(Release), new(Release));

    public CUnit mUnit { get; private set; } = null!;

    private BattlefieldLogic? Battlefield => mUnit.BFLogic;

    public void Init(bool nLog)
    {
        ClearData();
        log = nLog;
    }

    public void SetLog(bool nLog) => log = nLog;

    public void Debug_Info(string info)
    {
        if (log)
            Log.Info(info);
    }

    /// <summary>Forgets every effect and immunity, without undoing any. The battlefield counts them no longer.</summary>
    public void ClearData()
    {
        foreach (var effect in attributeList)
            if (effect.IsLasting)
                Battlefield?.UpdateAttributeTypeCount((int)effect._attributeid, false);
        foreach (var effect in sequelaeList)
            Battlefield?.UpdateSequelaeTypeCount((int)effect._sequelaeid, false);
        attributeList.Clear();
        sequelaeList.Clear();
        immunities.Clear();
        ref var levitation = ref mUnit.m_levitateStruct_Info;
        (levitation.m_move_speed_levitate, levitation.m_levitate_status, levitation.m_levitate) = (0, false, 0);
    }

    /// <summary>Grants or takes away the immunities of a text of codes; see <see cref="Immunities"/>.</summary>
    public void SetImmuneBuf(string? immuneBufStr, bool operation, int updateType, float sustainTime)
    {
        if (!operation)
            immunities.Revoke(immuneBufStr);
        else if (updateType == TimedImmunity)
            immunities.Grant(immuneBufStr, sustainTime);
        else
            immunities.GrantPermanent(immuneBufStr);
    }

    /// <inheritdoc cref="Immunities.GrantInnate"/>
    internal void GrantInnateImmunity(string codes) => immunities.GrantInnate(codes);

    protected override void OnCreate() => mUnit = Owner.Get<CUnit>()!;

    protected override void OnFixedStep() => Step();

    internal void Step()
    {
        if (mUnit is not { m_Pause: false })
            return;
        if (!attributeList.IsEmpty)
            AgeAttributeEffects();
        if (!sequelaeList.IsEmpty)
            UpdateSequelaeExt();
        immunities.Step();
        ForcedMovement.Step(mUnit);
    }

    private void Release(BattleFightInfo_Attribute effect)
    {
        mUnit.Attributes.DetachShield(effect);
        Battlefield?.m_skillLogic?.ReturnAttributePrefabToPool(effect);
    }

    private void Release(BattleFightInfo_Sequelae effect) => Battlefield?.m_skillLogic?.ReturnSequelaePrefabToPool(effect);
}
