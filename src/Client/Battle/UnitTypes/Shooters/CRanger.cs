namespace GameHost;

/// <summary>
/// Shooter whose skills trigger the marker stacks on a target, with rewards for hitting many enemies. Casts do not delay its attacks.
/// </summary>
public sealed class CRanger : CArmyShoot
{
    private static readonly CombatBehaviourProfile Own = Shooter(ProjectileFlightProfile.Bullet(speed: 60, angle: 2));

    private readonly HitCountFollowUpAbility hitCountFollowUp;
    private Passive lightBomb = Passive.None;
    private Passive lightEffect = Passive.None;

    public CRanger() => hitCountFollowUp = AddAbility(new HitCountFollowUpAbility());

    protected internal override CombatBehaviourProfile Profile => Own;

    protected override bool AttacksThroughCasts => true;

    public override void uninit()
    {
        base.uninit();
        ReSetData();
    }

    public override void DamageCallback(int offset, int skillId, CUnit target, SBuffType nDamageBuffType, Harm_Type harm_Type)
    {
        base.DamageCallback(offset, skillId, target, nDamageBuffType, harm_Type);
        if (nDamageBuffType != SBuffType.Nothing || UnitIsDead())
            return;
        if (Book.GetSkillsMapContainsKey(skillId) is { _lev: > 0 })
        {
            HitIfMarked(lightBomb, target, consumesStacks: true);
            HitIfMarked(lightEffect, target, consumesStacks: false);
        }
        hitCountFollowUp.CastInsightFollowUps(skillId, target);
    }

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) => hitCountFollowUp.Count(nSkillid);

    public override void OnPartSkillCallBack(BattleSkillInfo battleSkillInfo, int allCount, int enemyCount, int friendCount) =>
        hitCountFollowUp.CastHitCountFollowUps(battleSkillInfo._sid, enemyCount);

    protected override void OnSetUp()
    {
        lightBomb = FindPassive(PassiveResultsType.Result_ADD_LightBomb, PassiveResultSelectionMode.Last);
        lightEffect = FindPassive(PassiveResultsType.Result_ADD_LightEffect, PassiveResultSelectionMode.Last);
    }

    /// <summary>
    /// Hits the target with the passive's effect unit if the target has enough stacks of the passive's marker. Uses the passive as the
    /// skill table defines it, whatever level the unit has learned.
    /// </summary>
    /// <param name="consumesStacks">Whether the hit removes the stacks.</param>
    private void HitIfMarked(Passive passive, CUnit target, bool consumesStacks)
    {
        if (passive.First is null || !BattleSkillsManager.Instance.BattleSequenceSkillInfo_PasDic.TryGetValue(passive.Psid, out var skill))
            return;
        var effects = target.GetBufferManager();
        foreach (var result in skill._passiveResultsList.AsSpanOrEmpty())
        {
            var marker = result._needIdentifiers;
            var stacks = effects.GetAttribute_Additive_Num(marker);
            if (!passive.Is(result) || !target.IsHaveAttributeType(marker) || stacks < result._conditionCount)
                continue;
            if (result._uidExtData is { } effect)
                HitAfter(effect._sDelay, new SkillDeliveryRequest(effect, target));
            if (consumesStacks)
                effects.CleanAttribute(marker);
        }
    }
}
