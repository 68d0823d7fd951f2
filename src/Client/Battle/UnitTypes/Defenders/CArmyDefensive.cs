namespace GameHost;

/// <summary>The defenders: they fight by hand, and their soul heart answers once when their hit points cross its threshold.</summary>
public abstract class CArmyDefensive : UnitType
{
    private const int SoulHeartSkill2 = 52002900;

    private readonly HpTrigger soulHeart;

    protected CArmyDefensive() => soulHeart = Has(new HpTrigger(Recurrence.OncePerLife, static (skill, _) => IsSoulHeart(skill)));

    protected static CombatProfile Defender { get; } =
        new() { LearnsProfession = true, StrikeClips = AttackClips.WithLeaderVariant, ProjectilesAreHarmless = true };

    /// <summary>The huge ones: they keep their own pace, waste nothing on the dead, and their jumps last until they land.</summary>
    protected static CombatProfile Hulk { get; } =
        Defender with { AdditionUsesSkillTime = true, CountsKillsPerCast = true, NeedsLivingTarget = true,
        MovesThatHoldCast = SkillMoves.Jumps };

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        soulHeart.Check();
    }

    internal static bool IsSoulHeart(BattleSequenceSkillInfo_Pas skill) => skill._psid == SoulHeartSkill2;

    /// <summary>A filter for a kind's own trigger on hit points.</summary>
    internal static bool IsNoSoulHeart(BattleSequenceSkillInfo_Pas skill, PassiveResults result) => !IsSoulHeart(skill);

    /// <summary>Those whose skills throw and summon.</summary>
    protected static CombatProfile Thrower(float speed) => Defender with
    {
        SkillShot = ShotProfile.Arrow(speed, angle: 7, follows: false),
        SummonMode = SummonMode.WhileEnabled,
        ProjectilesAreHarmless = false,
    };
}
