namespace GameHost;

/// <summary>Leaps at the living, and strikes harder with every few kills.</summary>
public sealed class CTiger : CArmySurprise
{
    private static readonly UnitForm Own = Leaper with
    {
        StrikeClips = Clips.WithFlourish,
        Addition = Addition.AllEntries,
        NeedsLivingTarget = true,
        HarmlessFlyers = true,
        ArrivesFrom = Moves.Jumps,
        StrikeSound = "20030800",
    };

    private readonly AttackStacks hunger;

    public CTiger() => hunger = Has(new AttackStacks());

    protected internal override UnitForm Form => Own;

    public override void UpdateStructDown(CUnit victim, int sid) => hunger.CountKill();
}
