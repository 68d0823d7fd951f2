namespace GameHost;

/// <summary>A rider who outlives his mount: it crashes to the ground, and somebody new is summoned from it.</summary>
public abstract class Knight : CArmySurprise
{
    private readonly Resurgence resurgence;

    /// <param name="impactDelay">Seconds from the death to the crash.</param>
    /// <param name="summonDelay">Seconds from the death to the summon.</param>
    protected Knight(float impactDelay, float summonDelay, bool mountVanishes) =>
        resurgence = Has(new Resurgence(PassiveResultsType.Result_Resurgence_DragonKnight, summonDelay)
        {
            ImpactDelay = impactDelay,
            SummonsAtBody = true,
            HidesBody = mountVanishes,
        });

    protected static CombatProfile Mounted { get; } = Raider with
    {
        EvenIntervals = true,
        ShowsCourse = true,
        ProjectilesAreHarmless = true,
        MovesThatHoldCast = SkillMoves.Assault,
        SuddenStrikeSound = "20007800",
    };

    public override void UpdateSenderStatus(CUnit victim) => resurgence.Start(victim);

    /// <summary>An event of his clips.</summary>
    public void UpdateResurgence() => ReactToDeath();

    /// <summary>An event of his clips.</summary>
    public void OnResurgenceCallbakc()
    {
        iActionSkilling = false;
        ReactToDeath();
    }
}
