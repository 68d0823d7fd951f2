namespace GameHost;

/// <summary>
/// Declares how a unit type attacks, casts and ends its moves. Each type starts from the profile of its army kind and changes individual
/// options. Behaviour of a single type is not an option here: that type overrides a step of <see cref="CombatUnit"/>.
/// </summary>
public sealed record CombatProfile
{
    /// <summary>Adds the professional skill of the soldier's template to its skill book.</summary>
    public bool LearnsProfession { get; init; }

    /// <summary>Enables periodic healing by passives.</summary>
    public bool Regenerates { get; init; }

    /// <summary>Prevents attacks and casts while the unit is hidden, inactive or invincible.</summary>
    public bool IsPassiveWhileUntargetable { get; init; }

    /// <summary>Keeps the death reaction after the unit's first wave.</summary>
    public bool KeepsDeathReaction { get; init; }

    /// <summary>Projectile of the common attack; null for melee only.</summary>
    public ShotProfile? AttackShot { get; init; }

    /// <summary>Maximum distance at which a ranged unit attacks in melee; null for never.</summary>
    public float? MeleeRange { get; init; }

    public AttackClips StrikeClips { get; init; } = AttackClips.Plain;

    public AttackClips ShotClips { get; init; } = AttackClips.Plain;

    /// <summary>Which attached entries melee hits deliver. Any mode but None also records the main target in the hit's entries.</summary>
    public AttachedPassiveMode AttachedEntryMode { get; init; }

    /// <summary>Which entries are delivered when the addition skill replaces an attack.</summary>
    public AdditionSkillMode AdditionMode { get; init; } = AdditionSkillMode.ChosenEntry;

    /// <summary>The addition skill's action lasts for the skill's own time instead of one attack interval.</summary>
    public bool AdditionUsesSkillTime { get; init; }

    /// <summary>Casting the addition skill ends the attack without waiting for the attack interval.</summary>
    public bool AdditionEndsAttack { get; init; }

    /// <summary>A cast without a clip does not occupy the unit. Otherwise such a cast lasts until it is interrupted.</summary>
    public bool IsFreeWithoutClip { get; init; }

    /// <summary>Every cast resets the kill counts per skill.</summary>
    public bool CountsKillsPerCast { get; init; }

    /// <summary>Spaces a skill's entries evenly, even if the skill lists individual times.</summary>
    public bool EvenIntervals { get; init; }

    public SummonMode SummonMode { get; init; }

    public JointCastRole GroupRole { get; init; }

    public CastRefusalMessages RefusalMessages { get; init; } = CastRefusalMessages.Plain;

    /// <summary>Projectile of the skills' bullet entries; null delivers nothing.</summary>
    public ShotProfile? SkillShot { get; init; }

    /// <summary>Delivery methods by trajectory. Trajectories without an entry use the defaults.</summary>
    public DeliveryMethods DeliveryMethods { get; init; } = new();

    /// <summary>Shows the effects of the unit's entries on their way to the target.</summary>
    public bool ShowsEntryEffects { get; init; }

    public HitTiming HitTiming { get; init; }

    /// <summary>Delivers pending entries even if the caster has died.</summary>
    public bool HitsSurviveDeath { get; init; }

    /// <summary>Drops an entry whose target has died before the hit, including area entries.</summary>
    public bool NeedsLivingTarget { get; init; }

    /// <summary>Projectiles of skills, including those of summoned weapons, have no effect on arrival.</summary>
    public bool ProjectilesAreHarmless { get; init; }

    /// <summary>Casts with these moves last until the move is over, regardless of their action times.</summary>
    public SkillMoves MovesThatHoldCast { get; init; }

    /// <summary>Moves that end with a closing clip and a recovery time. If any are set, all moves cast follow-ups on arrival.</summary>
    public SkillMoves MovesWithArrivalClip { get; init; }

    /// <summary>Restarts a jump's cooldown on landing.</summary>
    public bool LandingRestartsCooldown { get; init; }

    /// <summary>Sudden strikes cast follow-ups on every unit they touch and at their end point.</summary>
    public bool SuddenStrikeHitsAllTouched { get; init; }

    /// <summary>Sound played at the start of a sudden strike.</summary>
    public string? SuddenStrikeSound { get; init; }
}
