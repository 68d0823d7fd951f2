namespace GameHost;

/// <summary>Army kind of the defenders: melee units whose soul heart passive triggers once per life at a hit point threshold.</summary>
public abstract class CArmyDefensive : SoldierBase
{
    private const int SoulHeartSkill2 = 52002900;

    private readonly HpTriggerAbility soulHeart;

    protected CArmyDefensive() =>
        soulHeart = AddAbility(new HpTriggerAbility(HpTriggerLimit.OncePerLife, static (skill, _) => IsSoulHeart(skill)));

    protected static CombatProfile Defender { get; } =
        new() { LearnsProfessionalSkill = true, StrikeClips = AttackClipNames.WithLeaderVariant, ProjectilesAreHarmless = true };

    /// <summary>
    /// Profile of huge defenders. Casts of the addition skill, which replaces a common attack, take the skill's own time. Hits need a
    /// living target, and casts with jumps last until the landing.
    /// </summary>
    protected static CombatProfile HugeDefender { get; } =
        Defender with { AdditionUsesSkillTime = true, ResetsKillCountsPerCast = true, HitsNeedLivingTarget = true,
        MovesThatExtendCast = SkillMoveTypes.Jumps };

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        soulHeart.Check();
    }

    internal static bool IsSoulHeart(BattleSequenceSkillInfo_Pas skill) => skill._psid == SoulHeartSkill2;

    /// <summary>
    /// Filter that excludes the soul heart, a passive that the whole army kind handles, from the hit point triggers of single unit types.
    /// </summary>
    internal static bool IsNotSoulHeart(BattleSequenceSkillInfo_Pas skill, PassiveResults result) => !IsSoulHeart(skill);

    /// <summary>Returns the profile of defenders whose skills throw projectiles and summon.</summary>
    protected static CombatProfile Thrower(float speed) => Defender with
    {
        SkillShot = ProjectileFlightProfile.Arrow(speed, angle: 7, follows: false),
        SummonMode = SummonCastMode.WhileEnabled,
        ProjectilesAreHarmless = false,
    };
}
