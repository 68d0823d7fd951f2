using Engine;

namespace GameHost;

/// <summary>
/// The effects on one unit: which of them apply, how they stack, and when they tick and end. <see cref="AttributeEffectRuleRegistry"/>
/// defines what attribute effects do. Time advances in the fixed step, but expired effects end when the unit processes its hits.
/// </summary>
public sealed partial class BufferManager : Component
{
    /// <summary>
    /// Value of the parameter <c>updateType</c> of <see cref="SetImmuneBuf"/>: the immunities end after the given time. With other values,
    /// they last until they are revoked.
    /// </summary>
    public const int TimedImmunity = 1;

    private readonly ActiveStatusEffectList<BattleFightInfo_Attribute> attributeList;
    private readonly ActiveStatusEffectList<BattleFightInfo_Sequelae> sequelaeList;
    private readonly StatusEffectImmunities immunities = new();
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

    /// <summary>Drops all effects and immunities without undoing them, and removes the effects from the battlefield's counts.</summary>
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
        levitation.m_move_speed_levitate = 0;
        levitation.m_levitate_status = false;
        levitation.m_levitate = 0;
    }

    /// <summary>
    /// Grants immunities to the unit, or revokes them if <paramref name="operation"/> is false. <see cref="StatusEffectImmunities"/>
    /// describes the codes.
    /// </summary>
    public void SetImmuneBuf(string? immuneBufStr, bool operation, int updateType, float sustainTime)
    {
        if (!operation)
            immunities.Revoke(immuneBufStr);
        else if (updateType == TimedImmunity)
            immunities.Grant(immuneBufStr, sustainTime);
        else
            immunities.GrantPermanent(immuneBufStr);
    }

    /// <summary>Grants the immunities that every unit of this type has. They cannot be revoked.</summary>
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
