namespace GameHost;

/// <summary>Shrugs off part of some blows, answers his wounds as they add up, and his skills follow up on everybody they hurt.</summary>
public sealed class CHellEvilSpirit : CArmyDefensive
{
    private static readonly UnitForm Own = Hulk with { RestsWhileVoid = true };

    private readonly HarmReduction reduction;
    private readonly InjuryTrigger injuries;

    public CHellEvilSpirit() => (reduction, injuries) = (Has(new HarmReduction()), Has(new InjuryTrigger()));

    protected internal override UnitForm Form => Own;

    public override void HarmReduceprobability(ref int nOffsetHp) => reduction.Lessen(ref nOffsetHp);

    public override void InjuredCallback() => injuries.Check();

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) => FollowUpOn(nSkillid, UidExtType.UidExtType_HarmCallback, nUnit);
}
