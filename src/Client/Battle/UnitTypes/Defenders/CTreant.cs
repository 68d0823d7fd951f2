namespace GameHost;

/// <summary>
/// Defender that regenerates, and casts a passive on itself every second. Its skills apply follow-up effect units when their shield breaks
/// or their effect reports back.
/// </summary>
public sealed class CTreant : CArmyDefensive
{
    private static readonly CombatBehaviourProfile Own = Defender with
    {
        Regenerates = true,
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        AdditionUsesSkillTime = true,
        AdditionEndsAttack = true,
        CanActDuringCastWithoutClip = true,
        DeliversAtEvenIntervals = true,
        ProjectilesAreHarmless = false,
        SuddenStrikeSound = "20007800",
        RefusalMessages = CastRejectionLogMessages.Plain with { Disabled = CastRejectionLogMessages.Plain.Disabled + "{0}" },
    };

    public CTreant() => AddAbility(new PeriodicSelfCastAbility());

    protected internal override CombatBehaviourProfile Profile => Own;

    /// <summary>A cast without an action does not end the action in progress.</summary>
    public override bool UseSkill_Unit(int sid, CUnit? unit, int nSelect, bool iAction, string? nActionName)
    {
        var staysBusy = iActionSkilling && !iAction;
        var isAccepted = base.UseSkill_Unit(sid, unit, nSelect, iAction, nActionName);
        iActionSkilling |= staysBusy;
        return isAccepted;
    }

    public override void ShieldDestoryCallbakc(BattleFightInfo_Attribute? attribute) =>
        CastFollowUpsOn(attribute?._sid ?? 0, UidExtType.UidExtType_End, this);

    public override void UpdateAttributeCallback(CUnit nUnit, int nSkillid) =>
        CastFollowUpsOn(nSkillid, UidExtType.UidExtType_AttributeCallbak, nUnit);
}
