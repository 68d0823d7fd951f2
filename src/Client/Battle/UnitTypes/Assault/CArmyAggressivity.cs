namespace GameHost;

/// <summary>Army kind of the assault troops: melee units whose soul heart passive permanently converts kills into attack.</summary>
public abstract class CArmyAggressivity : SoldierBase
{
    private const int SoulHeartSkill2 = 51002900;

    private readonly AttackBonusStacksAbility soulHeart;

    protected CArmyAggressivity() => soulHeart = AddAbility(new AttackBonusStacksAbility
    {
        Filter = static (skill, result) => IsSoulHeart(skill) && Passive.TriggersOnKills(skill, result),
        AttackPerStack = static (result, attack) => result._value + (int)(result._percent * attack),
        ArePermanent = true,
    });

    protected static CombatBehaviourProfile Assault { get; } =
        new() { StrikeClips = AttackClipNames.WithLeaderVariant, ShowsVisualEffects = true, ProjectilesAreHarmless = true };

    /// <summary>Profile of assault units that regenerate hit points through their passives. Their skills show no visual effects.</summary>
    protected static CombatBehaviourProfile SelfHealing { get; } = Assault with
    {
        ShowsVisualEffects = false,
        Regenerates = true,
        DeliversAtEvenIntervals = true,
        CanActDuringCastWithoutClip = true,
        RefusalMessages = CastRejectionLogMessages.NamingTheSkill,
    };

    public override void UpdateStructDown(CUnit victim, int sid) => soulHeart.CountKill();

    protected static bool IsSoulHeart(BattleSequenceSkillInfo_Pas skill) => skill._psid == SoulHeartSkill2;
}
