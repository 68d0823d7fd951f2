namespace GameHost;

/// <summary>
/// Declares how a unit type attacks, casts and ends its moves. Each type starts from the profile of its army kind and changes individual
/// options. Behaviour of a single type is not an option here: that type overrides a step of <see cref="SoldierBase"/>.
/// </summary>
public sealed record CombatProfile
{
    /// <summary>
    /// Whether the unit learns the professional skill that is defined for its kind of soldier, in addition to its other skills.
    /// </summary>
    public bool LearnsProfessionalSkill { get; init; }

    /// <summary>Whether passives of the unit can heal it at intervals.</summary>
    public bool Regenerates { get; init; }

    /// <summary>Whether the unit can neither attack nor cast while it is hidden, inactive or invincible.</summary>
    public bool CannotActWhileUntargetable { get; init; }

    /// <summary>Whether the unit's death reaction, such as a summon, still works after its first wave.</summary>
    public bool KeepsDeathReaction { get; init; }

    /// <summary>Projectile of the common attack; null if the unit only fights in melee.</summary>
    public ProjectileFlightProfile? AttackShot { get; init; }

    /// <summary>Distance to the target up to which a ranged unit attacks in melee; null if it always shoots.</summary>
    public float? MeleeRange { get; init; }

    public AttackClipNames StrikeClips { get; init; } = AttackClipNames.Plain;

    public AttackClipNames ShotClips { get; init; } = AttackClipNames.Plain;

    /// <summary>
    /// Which effect units of passives attached to the common attack are delivered with each melee hit. Any mode but None also records the
    /// main target in the hit's effect units.
    /// </summary>
    public PassiveSkillDeliveryScope AttachedPassiveScope { get; init; }

    /// <summary>Which effect units of the addition skill are delivered when this skill replaces a common attack.</summary>
    public AdditionSkillDeliveryScope AdditionScope { get; init; } = AdditionSkillDeliveryScope.ChosenEntry;

    /// <summary>
    /// Whether an addition skill that replaces a common attack takes the skill's own time instead of one attack interval.
    /// </summary>
    public bool AdditionUsesSkillTime { get; init; }

    /// <summary>Whether casting the addition skill ends the current attack immediately, without waiting for the attack interval.</summary>
    public bool AdditionEndsAttack { get; init; }

    /// <summary>
    /// Whether the unit can act during a cast that has no clip. Otherwise such a cast occupies the unit until it is interrupted.
    /// </summary>
    public bool CanActDuringCastWithoutClip { get; init; }

    /// <summary>Whether each cast resets the number of kills that is counted for each skill.</summary>
    public bool ResetsKillCountsPerCast { get; init; }

    /// <summary>Whether a skill's effect units are delivered at even intervals, even if the skill lists individual times.</summary>
    public bool DeliversAtEvenIntervals { get; init; }

    public SummonCastMode SummonMode { get; init; }

    public JointCastRole GroupRole { get; init; }

    public CastRejectionLogMessages RefusalMessages { get; init; } = CastRejectionLogMessages.Plain;

    /// <summary>Projectile of the effect units that skills deliver as bullets; null delivers nothing.</summary>
    public ProjectileFlightProfile? SkillShot { get; init; }

    /// <summary>Methods that deliver effect units, by trajectory. Trajectories that are not listed use the defaults.</summary>
    public DeliveryMethodByTrajectory DeliveryMethods { get; init; } = new();

    /// <summary>Whether the visual effects of the unit's effect units are shown on their way to the target.</summary>
    public bool ShowsVisualEffects { get; init; }

    public HitDelayMode HitTiming { get; init; }

    /// <summary>Whether effect units of a cast are still delivered after the caster has died.</summary>
    public bool HitsSurviveDeath { get; init; }

    /// <summary>Whether an effect unit is dropped if its target has died before the hit, even if it affects an area.</summary>
    public bool HitsNeedLivingTarget { get; init; }

    /// <summary>Whether the projectiles of the unit's skills, including those of summoned weapons, have no effect on arrival.</summary>
    public bool ProjectilesAreHarmless { get; init; }

    /// <summary>Kinds of moves that extend a cast: it lasts until the move is over, regardless of its action times.</summary>
    public SkillMoveTypes MovesThatExtendCast { get; init; }

    /// <summary>
    /// Kinds of moves that end with a closing clip and a recovery time. If any are set, all moves deliver their follow-up effect units on
    /// arrival and to units that they touch on their path.
    /// </summary>
    public SkillMoveTypes MovesWithArrivalClip { get; init; }

    /// <summary>Whether the cooldown of a jump skill counts from the landing, not from the cast.</summary>
    public bool LandingRestartsCooldown { get; init; }

    /// <summary>Whether sudden strikes cast follow-ups on every unit they touch and at their end point.</summary>
    public bool SuddenStrikeHitsAllTouched { get; init; }

    /// <summary>Name of the sound that is played at the start of a sudden strike; null for none.</summary>
    public string? SuddenStrikeSound { get; init; }
}
