namespace GameHost;

/// <summary>The states that keep him from doing what he wants.</summary>
public sealed partial class AttributeManager
{
    public bool GetBinding() => mUnit.m_binding;
    public bool GetCharmStatus() => mUnit.m_CharmStatus;
    public TauntStruct GetTauntInfo() => mUnit.m_TauntInfo;

    // The moves of his own skills
    public void SetJump(bool value) => mUnit.m_jump = value;
    public void SetAssault(bool value) => mUnit.m_assault = value;
    public void SetSudenStrike(bool value) => mUnit.m_SudenStrike = value;
    public void SetGhost(bool value) => mUnit.m_ghost = value;
    public void SetRaid(bool value) => mUnit.m_raid = value;

    public bool Aerially() => mUnit.Aerially();
    public bool Suppress() => mUnit.Suppress();

    /// <summary>By himself, as his kind has it; an effect that binds him does not come this way.</summary>
    public void SetBinding(bool value) => mUnit.m_binding = value;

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
