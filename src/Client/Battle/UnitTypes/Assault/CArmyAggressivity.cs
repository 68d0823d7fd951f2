namespace GameHost;

/// <summary>The assault kinds: they fight by hand, and their soul heart turns kills into attack.</summary>
public abstract class CArmyAggressivity : UnitType
{
    private const int SoulHeartSkill2 = 51002900;

    private readonly AttackStacks soulHeart;

    protected CArmyAggressivity() => soulHeart = Has(new AttackStacks
    {
        Filter = static (skill, result) => IsSoulHeart(skill) && Passive.CountsKills(skill, result),
        AttackPerLayer = static (result, attack) => result._value + (int)(result._percent * attack),
        ArePermanent = true,
    });

    protected static CombatProfile Assault { get; } =
        new() { StrikeClips = AttackClips.WithLeaderVariant, ShowsCourse = true, ProjectilesAreHarmless = true };

    /// <summary>Those who heal themselves, and make no show of their skills.</summary>
    protected static CombatProfile SelfHealing { get; } = Assault with
    {
        ShowsCourse = false,
        Regenerates = true,
        EvenIntervals = true,
        IsFreeWithoutClip = true,
        RefusalMessages = CastRefusalMessages.NamingTheSkill,
    };

    public override void UpdateStructDown(CUnit victim, int sid) => soulHeart.CountKill();

    protected static bool IsSoulHeart(BattleSequenceSkillInfo_Pas skill) => skill._psid == SoulHeartSkill2;
}
