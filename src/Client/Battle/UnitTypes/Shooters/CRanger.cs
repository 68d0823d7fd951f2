namespace GameHost;

/// <summary>
/// His skills set off the marks that a target has gathered, and reward him for striking many. No cast holds up his attack.
/// </summary>
public sealed class CRanger : CArmyShoot
{
    private static readonly CombatProfile Own = Shooter(ShotProfile.Bullet(speed: 60, angle: 2));

    private readonly HitCountRewards rewards;
    private Passive lightBomb = Passive.None;
    private Passive lightEffect = Passive.None;

    public CRanger() => rewards = Has(new HitCountRewards());

    protected internal override CombatProfile Profile => Own;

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
            TriggerMarks(lightBomb, target, consumesMarks: true);
            TriggerMarks(lightEffect, target, consumesMarks: false);
        }
        rewards.CastInsights(skillId, target);
    }

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) => rewards.Count(nSkillid);

    public override void OnPartSkillCallBack(BattleSkillInfo battleSkillInfo, int allCount, int enemyCount, int friendCount) =>
        rewards.RewardArea(battleSkillInfo._sid, enemyCount);

    protected override void OnSetUp()
    {
        lightBomb = FindPassive(PassiveResultsType.Result_ADD_LightBomb, PassiveMatchMode.Last);
        lightEffect = FindPassive(PassiveResultsType.Result_ADD_LightEffect, PassiveMatchMode.Last);
    }

    /// <summary>These passives work as the catalogue has them, whatever level he has learned.</summary>
    private void TriggerMarks(Passive passive, CUnit target, bool consumesMarks)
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
            if (result._uidExtData is { } entry)
                HitAfter(entry._sDelay, new AimedEntry(entry, target));
            if (consumesMarks)
                effects.CleanAttribute(marker);
        }
    }
}
