namespace GameHost;

/// <summary>
/// Assault unit that may reduce damage and casts a passive as damage adds up. Its skills apply follow-up effect units to every unit they
/// harm, and it steals life from victims that have the effects named by its life steal.
/// </summary>
public sealed class CCerberus : CArmyAggressivity
{
    private static readonly CombatBehaviourProfile Own = Assault with
    {
        LearnsProfessionalSkill = true,
        CannotActWhileUntargetable = true,
        StrikeClips = AttackClipNames.Plain,
        ShowsVisualEffects = false,
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        AdditionEndsAttack = true,
        ResetsKillCountsPerCast = true,
        MovesThatExtendCast = SkillMoveTypeSet.Jumps,
    };

    private readonly DamageReductionAbility damageReduction;
    private readonly DamageTakenCastAbility damageTakenCast;

    public CCerberus() =>
        (damageReduction, damageTakenCast) = (AddAbility(new DamageReductionAbility()), AddAbility(new DamageTakenCastAbility()));

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void HarmReduceprobability(ref int nOffsetHp) => damageReduction.Reduce(ref nOffsetHp);

    public override void InjuredCallback() => damageTakenCast.Check();

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid) =>
        CastFollowUpsOn(nSkillid, UidExtType.UidExtType_HarmCallback, nUnit);

    /// <summary>Steals life only with direct hits, not with effects over time.</summary>
    public override void DamageCallback(int offset, int skillId, CUnit target, SBuffType nDamageBuffType, Harm_Type harm_Type)
    {
        base.DamageCallback(offset, skillId, target, nDamageBuffType, harm_Type);
        if (nDamageBuffType != SBuffType.Nothing || UnitIsDead())
            return;
        foreach (var (buff, percent) in mPSBPercentForBufFTypeDic)
            StealLife(target, (SBuffType)buff, Math.Abs((long)offset) * percent / 100);
        foreach (var (buff, points) in mPSBValueForBuffTypeDic)
            StealLife(target, (SBuffType)buff, points);
    }

    /// <summary>
    /// Life steal: adds hit points to this unit, up to its maximum, if the victim has a status effect of the given type. Sets them directly
    /// instead of healing, so that healing modifiers do not apply and the battle report does not count them.
    /// </summary>
    private void StealLife(CUnit victim, SBuffType buff, long points)
    {
        if (victim.GetBufferManager().GetBuffType(buff))
            Attributes.SetCurHp((int)Math.Min(CurHp + points, MaxHp));
    }
}
