namespace GameHost;

/// <summary>Raiders on a flying mount. On death the mount crashes, and a new unit is summoned from it.</summary>
public abstract class FlyingMountRaiderBase : CArmySurprise
{
    private readonly Resurgence resurgence;

    /// <summary>
    /// Sets up the unit's reaction to its death, which requires a passive: its mount crashes, and a new unit is summoned at the body.
    /// </summary>
    /// <param name="impactDelay">Seconds from the death to the impact of the crash.</param>
    /// <param name="summonDelay">Seconds from the death to the summon.</param>
    /// <param name="mountVanishes">Whether the dead mount is hidden when the new unit is summoned.</param>
    protected FlyingMountRaiderBase(float impactDelay, float summonDelay, bool mountVanishes) =>
        resurgence = AddAbility(new Resurgence(PassiveResultsType.Result_Resurgence_DragonKnight, summonDelay)
        {
            ImpactDelay = impactDelay,
            SummonsAtBody = true,
            HidesBody = mountVanishes,
        });

    protected static CombatBehaviourProfile Mounted { get; } = Raider with
    {
        DeliversAtEvenIntervals = true,
        ShowsVisualEffects = true,
        ProjectilesAreHarmless = true,
        MovesThatExtendCast = SkillMoveTypeSet.Assault,
        SuddenStrikeSound = "20007800",
    };

    public override void UpdateSenderStatus(CUnit victim) => resurgence.Start(victim);

    /// <summary>Event handler of animation clips: starts the death reaction.</summary>
    public void UpdateResurgence() => ReactToDeath();

    /// <summary>Event handler of animation clips: ends the current action and starts the death reaction.</summary>
    public void OnResurgenceCallbakc()
    {
        iActionSkilling = false;
        ReactToDeath();
    }
}
