namespace GameHost;

/// <summary>Army kind of the defenders: melee units whose soul heart passive triggers once per life at a hit point threshold.</summary>
public abstract class CArmyDefensive : SoldierBase
{
    private const int SoulHeartSkill2 = 52002900;

    private readonly HpThresholdCastAbility soulHeart;

    protected CArmyDefensive() =>
        soulHeart = AddAbility(new HpThresholdCastAbility(HpThresholdRepeatMode.OncePerLife, static (skill, _) => IsSoulHeart(skill)));

    protected static CombatBehaviourProfile Defender { get; } =
        new() { LearnsProfessionalSkill = true, StrikeClips = AttackClipNames.WithLeaderVariant, ProjectilesAreHarmless = true };

    /// <summary>
    /// Profile of giant defenders. Their hits need a living target, and casts with jumps last until the landing. An addition skill, which
    /// sometimes replaces a common attack, takes its own time instead of one attack interval.
    /// </summary>
    protected static CombatBehaviourProfile HugeDefender { get; } = Defender with
    {
        AdditionUsesSkillTime = true,
        ResetsKillCountsPerCast = true,
        HitsNeedLivingTarget = true,
        MovesThatExtendCast = SkillMoveTypeSet.Jumps,
    };

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        soulHeart.Check();
    }

    internal static bool IsSoulHeart(BattleSequenceSkillInfo_Pas skill) => skill._psid == SoulHeartSkill2;

    /// <summary>
    /// Filter that accepts all passives except the soul heart, which this class triggers itself for
    /// all defenders. Unit types use it to find other passives that they trigger by hit points.
    /// </summary>
    internal static bool IsNotSoulHeart(BattleSequenceSkillInfo_Pas skill, PassiveResults result) => !IsSoulHeart(skill);

    /// <summary>Returns the profile of defenders whose skills can throw projectiles and summon.</summary>
    /// <param name="speed">Distance that a projectile flies per second.</param>
    protected static CombatBehaviourProfile Thrower(float speed) => Defender with
    {
        SkillShot = ProjectileFlightProfile.Arrow(speed, angle: 7, follows: false),
        SummonMode = SummonCastMode.WhileEnabled,
        ProjectilesAreHarmless = false,
    };
}
