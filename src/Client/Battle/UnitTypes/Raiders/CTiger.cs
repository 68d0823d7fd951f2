namespace GameHost;

/// <summary>Raider that jumps and gains attack after every few kills.</summary>
public sealed class CTiger : CArmySurprise
{
    private static readonly CombatProfile Own = Leaper with
    {
        StrikeClips = AttackClips.WithLeaderVariant,
        AdditionMode = AdditionSkillMode.AllEntries,
        NeedsLivingTarget = true,
        ProjectilesAreHarmless = true,
        MovesWithArrivalClip = SkillMoves.Jumps,
        SuddenStrikeSound = "20030800",
    };

    private readonly AttackStacks attackStacks;

    public CTiger() => attackStacks = AddAbility(new AttackStacks());

    protected internal override CombatProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid) => attackStacks.CountKill();
}
