namespace GameHost;

/// <summary>Shrugs off part of some blows, answers his wounds as they add up, and his skills follow up on everybody they hurt.</summary>
public sealed class CHellEvilSpirit : CArmyDefensive
{
    private static readonly CombatProfile Own = Hulk with { IsPassiveWhileUntargetable = true };

    private readonly DamageReduction reduction;
    private readonly DamageTakenTrigger injuries;

    public CHellEvilSpirit() => (reduction, injuries) = (Has(new DamageReduction()), Has(new DamageTakenTrigger()));

    protected internal override CombatProfile Profile => Own;

    public override void HarmReduceprobability(ref int nOffsetHp) => reduction.Reduce(ref nOffsetHp);

    public override void InjuredCallback() => injuries.Check();

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) => FollowUpOn(nSkillid, UidExtType.UidExtType_HarmCallback, nUnit);
}
