namespace GameHost;

/// <summary>
/// His skills set off the marks that a target has gathered, and reward him for striking many. No cast holds up his attack.
/// </summary>
public sealed class CRanger : CArmyShoot
{
    private static readonly UnitForm Own = Shooter(Shot.Bullet(speed: 60, angle: 2));

    private readonly HitTally tally;
    private Passive lightBomb = Passive.None;
    private Passive lightEffect = Passive.None;

    public CRanger() => tally = Has(new HitTally());

    protected internal override UnitForm Form => Own;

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
            SetOffMarks(lightBomb, target, usesThemUp: true);
            SetOffMarks(lightEffect, target, usesThemUp: false);
        }
        tally.Settle(skillId, target);
    }

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) => tally.Count(nSkillid);

    public override void OnPartSkillCallBack(BattleSkillInfo battleSkillInfo, int allCount, int enemyCount, int friendCount) =>
        tally.RewardArea(battleSkillInfo._sid, enemyCount);

    protected override void OnSetUp()
    {
        lightBomb = FindPassive(PassiveResultsType.Result_ADD_LightBomb, PassiveMatch.Last);
        lightEffect = FindPassive(PassiveResultsType.Result_ADD_LightEffect, PassiveMatch.Last);
    }

    /// <summary>These passives work as the catalogue has them, whatever level he has learned.</summary>
    private void SetOffMarks(Passive passive, CUnit target, bool usesThemUp)
    {
        if (passive.First is null || !BattleSkillsManager.Instance.BattleSequenceSkillInfo_PasDic.TryGetValue(passive.Psid, out var skill))
            return;
        var effects = target.GetBufferManager();
        foreach (var result in skill._passiveResultsList.OrNone())
        {
            var marker = result._needIdentifiers;
            var stacks = effects.GetAttribute_Additive_Num(marker);
            if (!passive.Is(result) || !target.IsHaveAttributeType(marker) || stacks < result._conditionCount)
                continue;
            if (result._uidExtData is { } entry)
                HitAfter(entry._sDelay, new AimedEntry(entry, target));
            if (usesThemUp)
                effects.CleanAttribute(marker);
        }
    }
}
