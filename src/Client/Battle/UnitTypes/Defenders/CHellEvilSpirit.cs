namespace GameHost;

/// <summary>
/// Defender that may reduce damage and casts a passive as damage adds up. Its skills apply follow-up effect units to units they harm.
/// </summary>
public sealed class CHellEvilSpirit : CArmyDefensive
{
    private static readonly CombatBehaviourProfile Own = HugeDefender with { CannotActWhileUntargetable = true };

    private readonly DamageReductionAbility damageReduction;
    private readonly DamageTakenCastAbility damageTakenCast;

    public CHellEvilSpirit() =>
        (damageReduction, damageTakenCast) = (AddAbility(new DamageReductionAbility()), AddAbility(new DamageTakenCastAbility()));

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void HarmReduceprobability(ref int nOffsetHp) => damageReduction.Reduce(ref nOffsetHp);

    public override void InjuredCallback() => damageTakenCast.Check();

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) =>
        CastFollowUpsOn(nSkillid, UidExtType.UidExtType_HarmCallback, nUnit);
}
