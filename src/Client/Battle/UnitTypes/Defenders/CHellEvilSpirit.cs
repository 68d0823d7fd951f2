namespace GameHost;

/// <summary>Defender that may reduce damage and casts a passive as damage adds up. Its skills cast follow-ups on units they harm.</summary>
public sealed class CHellEvilSpirit : CArmyDefensive
{
    private static readonly CombatProfile Own = Hulk with { IsPassiveWhileUntargetable = true };

    private readonly DamageReduction reduction;
    private readonly DamageTakenTrigger injuries;

    public CHellEvilSpirit() => (reduction, injuries) = (AddAbility(new DamageReduction()), AddAbility(new DamageTakenTrigger()));

    protected internal override CombatProfile Profile => Own;

    public override void HarmReduceprobability(ref int nOffsetHp) => reduction.Reduce(ref nOffsetHp);

    public override void InjuredCallback() => injuries.Check();

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) =>
        CastFollowUpsOn(nSkillid, UidExtType.UidExtType_HarmCallback, nUnit);
}
