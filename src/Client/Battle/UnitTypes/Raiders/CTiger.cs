namespace GameHost;

/// <summary>Leaps at the living, and strikes harder with every few kills.</summary>
public sealed class CTiger : CArmySurprise
{
    private static readonly CombatProfile Own = Leaper with
    {
        StrikeClips = AttackClips.WithLeaderVariant,
        AdditionMode = AdditionMode.AllEntries,
        NeedsLivingTarget = true,
        ProjectilesAreHarmless = true,
        MovesWithArrivalClip = SkillMoves.Jumps,
        SuddenStrikeSound = "20030800",
    };

    private readonly AttackStacks hunger;

    public CTiger() => hunger = Has(new AttackStacks());

    protected internal override CombatProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid) => hunger.CountKill();
}
