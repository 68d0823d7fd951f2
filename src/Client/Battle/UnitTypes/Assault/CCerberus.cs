namespace GameHost;

/// <summary>
/// Shrugs off part of some blows and answers his wounds as they add up. His skills follow up on everybody they hurt, and he feeds on
/// victims who are under the effects that his life steal names.
/// </summary>
public sealed class CCerberus : CArmyAggressivity
{
    private static readonly UnitForm Own = Assault with
    {
        LearnsProfession = true,
        RestsWhileVoid = true,
        StrikeClips = Clips.Plain,
        ShowsCourse = false,
        Addition = Addition.AllEntries,
        AdditionEndsAttack = true,
        CountsKillsPerCast = true,
        CastAwaits = Moves.Jumps,
    };

    private readonly HarmReduction reduction;
    private readonly InjuryTrigger injuries;

    public CCerberus() => (reduction, injuries) = (Has(new HarmReduction()), Has(new InjuryTrigger()));

    protected internal override UnitForm Form => Own;

    public override void HarmReduceprobability(ref int nOffsetHp) => reduction.Lessen(ref nOffsetHp);

    public override void InjuredCallback() => injuries.Check();

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) => FollowUpOn(nSkillid, UidExtType.UidExtType_HarmCallback, nUnit);

    /// <summary>The ticks of his effects feed him nothing.</summary>
    public override void DamageCallback(int offset, int skillId, CUnit target, SBuffType nDamageBuffType, Harm_Type harm_Type)
    {
        base.DamageCallback(offset, skillId, target, nDamageBuffType, harm_Type);
        if (nDamageBuffType != SBuffType.Nothing || UnitIsDead())
            return;
        foreach (var (buff, percent) in mPSBPercentForBufFTypeDic)
            FeedOn(target, (SBuffType)buff, Math.Abs((long)offset) * percent / 100);
        foreach (var (buff, points) in mPSBValueForBuffTypeDic)
            FeedOn(target, (SBuffType)buff, points);
    }

    /// <summary>It is no heal: nothing raises or lowers it, and no report counts it.</summary>
    private void FeedOn(CUnit victim, SBuffType buff, long points)
    {
        if (victim.GetBufferManager().GetBuffType(buff))
            Attributes.SetCurHp((int)Math.Min(CurHp + points, MaxHp));
    }
}
