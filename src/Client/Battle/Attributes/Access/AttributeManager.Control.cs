namespace GameHost;

/// <summary>States that take control from the unit.</summary>
public sealed partial class AttributeManager
{
    /// <summary>
    /// Stops a unit that a status effect has rooted, and grants the immunities that the effect lists. They last longer than the root, by
    /// the <c>_durationTime</c> of the effect's attribute entry.
    /// </summary>
    internal void StopForRoot(BattleFightInfo_Attribute? effect)
    {
        if (effect is { Definition: { _immuneBufInfo: var codes, _durationTime: var longer } })
            mUnit.GetBufferManager().SetImmuneBuf(codes, true, BufferManager.TimedImmunity, effect._time + longer);
        mUnit.StopAction("SetBinding", false);
    }

    /// <summary>Interrupts a unit that has been charmed, and makes it follow the sender of the status effect.</summary>
    internal void FollowSender(BattleFightInfo_Attribute? effect)
    {
        mUnit.StopAction("SetCharm", true);
        mUnit.iActionSkilling = false;
        if (TurnToSender(effect) is { } charmer)
            mUnit.CharmTargetUnit = charmer;
        mUnit.ChangeBehaviorTree(BehaviorTreeType.Charm);
    }

    /// <summary>Taunts the unit or ends a taunt. A taunted unit attacks the sender of the status effect, and cannot cast skills.</summary>
    public void SetTaunt(bool iFaint, BattleFightInfo_Attribute? effect) => SetTauntInfo(iFaint, iFaint ? TurnToSender(effect) : null);

    public void SetTauntInfo(bool status, CUnit? nTauntTarget) =>
        mUnit.m_TauntInfo = new TauntStruct { mIsTauntStatus = status, mTauntTarget = nTauntTarget };

    /// <summary>
    /// Stops the unit and makes the sender of a status effect its target. Returns the sender, or null if it is
    /// no longer on the battlefield.
    /// </summary>
    private CUnit? TurnToSender(BattleFightInfo_Attribute? effect)
    {
        mUnit.CloseMoveMent();
        return effect?.Sender.FindUnit(Battlefield) is { } sender ? mUnit.CurTargetUnit = sender : null;
    }
}
