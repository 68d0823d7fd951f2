namespace GameHost;

/// <summary>The states that keep him from doing what he wants.</summary>
public sealed partial class AttributeManager
{
    /// <summary>A binding can bring immunities, which outlast it by its duration time.</summary>
    internal void HoldInPlace(BattleFightInfo_Attribute? effect)
    {
        if (effect is { Entry: { _immuneBufInfo: var codes, _durationTime: var longer } })
            mUnit.GetBufferManager().SetImmuneBuf(codes, true, BufferManager.TimedImmunity, effect._time + longer);
        mUnit.StopAction("SetBinding", false);
    }

    /// <summary>He drops what he does, and follows the sender.</summary>
    internal void FollowSender(BattleFightInfo_Attribute? effect)
    {
        mUnit.StopAction("SetCharm", true);
        mUnit.iActionSkilling = false;
        if (TurnToSender(effect) is { } charmer)
            mUnit.CharmTargetUnit = charmer;
        mUnit.ChangeBehaviorTree(BehaviorTreeType.Charm);
    }

    /// <summary>He attacks the sender, and casts no skill.</summary>
    public void SetTaunt(bool iFaint, BattleFightInfo_Attribute? effect) => SetTauntInfo(iFaint, iFaint ? TurnToSender(effect) : null);

    public void SetTauntInfo(bool status, CUnit? nTauntTarget) =>
        mUnit.m_TauntInfo = new TauntStruct { mIsTauntStatus = status, mTauntTarget = nTauntTarget };

    /// <summary>Stops him, and makes the sender his target if that is still on the battlefield.</summary>
    private CUnit? TurnToSender(BattleFightInfo_Attribute? effect)
    {
        mUnit.CloseMoveMent();
        return effect?.Sender.FindUnit(Battlefield) is { } sender ? mUnit.CurTargetUnit = sender : null;
    }
}
