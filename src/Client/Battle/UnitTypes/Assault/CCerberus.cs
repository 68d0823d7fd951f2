namespace GameHost;

/// <summary>
/// Shrugs off part of some blows and answers his wounds as they add up. His skills follow up on everybody they hurt, and he feeds on
/// victims who are under the effects that his life steal names.
/// </summary>
public sealed class CCerberus : CArmyAggressivity
{
    private static readonly CombatProfile Own = Assault with
    {
        LearnsProfession = true,
        IsPassiveWhileUntargetable = true,
        StrikeClips = AttackClips.Plain,
        ShowsCourse = false,
        AdditionMode = AdditionMode.AllEntries,
        AdditionEndsAttack = true,
        CountsKillsPerCast = true,
        MovesThatHoldCast = SkillMoves.Jumps,
    };

    private readonly DamageReduction reduction;
    private readonly DamageTakenTrigger injuries;

    public CCerberus() => (reduction, injuries) = (Has(new DamageReduction()), Has(new DamageTakenTrigger()));

    protected internal override CombatProfile Profile => Own;

    public override void HarmReduceprobability(ref int nOffsetHp) => reduction.Reduce(ref nOffsetHp);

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
