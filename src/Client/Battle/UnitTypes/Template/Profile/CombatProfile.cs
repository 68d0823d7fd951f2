namespace GameHost;

/// <summary>
/// How a kind of soldier attacks, casts and ends its moves. A kind takes the form of its army kind and states where it departs from
/// it. What only one kind does is no option here, but a step of <see cref="UnitType"/> which that kind overrides.
/// </summary>
public sealed record CombatProfile
{
    /// <summary>The professional skill of the soldier's template joins his skill book.</summary>
    public bool LearnsProfession { get; init; }

    /// <summary>His healing passives tick.</summary>
    public bool Regenerates { get; init; }

    /// <summary>He neither attacks nor casts while he is hidden, inactive or invincible.</summary>
    public bool IsPassiveWhileUntargetable { get; init; }

    /// <summary>What he does when he dies, he still does after the wave he was made for.</summary>
    public bool KeepsDeathReaction { get; init; }

    /// <summary>The projectile of his common attack; without one he strikes.</summary>
    public ShotProfile? AttackShot { get; init; }

    /// <summary>Up to this distance he strikes although he could shoot.</summary>
    public float? MeleeRange { get; init; }

    public AttackClips StrikeClips { get; init; } = AttackClips.Plain;

    public AttackClips ShotClips { get; init; } = AttackClips.Plain;

    /// <summary>His blows name their main target, and bring along the entries of the passives that are attached to his attack.</summary>
    public AttachedEntryMode AttachedEntryMode { get; init; }

    /// <summary>What an attack delivers when the addition skill takes its place.</summary>
    public AdditionMode AdditionMode { get; init; } = AdditionMode.ChosenEntry;

    /// <summary>The addition skill's action takes the skill's own time, not one attack interval.</summary>
    public bool AdditionUsesSkillTime { get; init; }

    /// <summary>The attack is over with the cast of its addition: no interval runs out behind it.</summary>
    public bool AdditionEndsAttack { get; init; }

    /// <summary>A cast without a clip leaves him free. Otherwise it keeps him busy until something breaks in.</summary>
    public bool IsFreeWithoutClip { get; init; }

    /// <summary>Every cast begins the count of his kills by skill anew.</summary>
    public bool CountsKillsPerCast { get; init; }

    /// <summary>A skill's entries follow each other evenly, even where it lists a time for each.</summary>
    public bool EvenIntervals { get; init; }

    public SummonMode SummonMode { get; init; }

    public FetterGroupRole GroupRole { get; init; }

    public CastRefusalMessages RefusalMessages { get; init; } = CastRefusalMessages.Plain;

    /// <summary>The projectile of his skills' bullet entries; without one they deliver nothing.</summary>
    public ShotProfile? SkillShot { get; init; }

    /// <summary>The trajectories that he delivers in a way of his own.</summary>
    public DeliveryMethods DeliveryMethods { get; init; } = new();

    /// <summary>His entries show their effect on the way to the target.</summary>
    public bool ShowsCourse { get; init; }

    public HitTiming HitTiming { get; init; }

    /// <summary>Entries that are still waiting when he dies are delivered all the same.</summary>
    public bool HitsSurviveDeath { get; init; }

    /// <summary>An entry whose target has died meanwhile is not delivered, not even to those around it.</summary>
    public bool NeedsLivingTarget { get; init; }

    /// <summary>What flies for his skills, summoned weapons too, does nothing where it arrives.</summary>
    public bool ProjectilesAreHarmless { get; init; }

    /// <summary>Casts with these moves last until the move is over, whatever their action times say.</summary>
    public SkillMoves MovesThatHoldCast { get; init; }

    /// <summary>These moves end with a clip and a pause. A kind that has any casts follow-ups wherever a move arrives.</summary>
    public SkillMoves MovesWithArrivalClip { get; init; }

    /// <summary>A jump's cooldown runs from the landing.</summary>
    public bool LandingRestartsCooldown { get; init; }

    /// <summary>His sudden strikes cast follow-ups at all whom they touch, and where they end.</summary>
    public bool SuddenStrikeHitsAllTouched { get; init; }

    /// <summary>Heard when he sets out on a sudden strike.</summary>
    public string? SuddenStrikeSound { get; init; }
}
