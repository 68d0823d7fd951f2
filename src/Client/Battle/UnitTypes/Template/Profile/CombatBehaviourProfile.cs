namespace GameHost;

/// <summary>
/// Declares how a unit type attacks, casts and ends its moves. Each type starts from the profile of its army kind and changes individual
/// options. Behaviour of a single type is not an option here: that type overrides a step of <see cref="SoldierBase"/>.
/// </summary>
public sealed record CombatBehaviourProfile
{
    /// <summary>
    /// Whether the unit also learns the professional skill, an additional skill that can be configured for each soldier model.
    /// </summary>
    public bool LearnsProfessionalSkill { get; init; }

    /// <summary>Whether passives that restore the unit's hit points at regular intervals have an effect.</summary>
    public bool Regenerates { get; init; }

    /// <summary>Whether the unit can neither attack nor cast while it is hidden, inactive or invincible.</summary>
    public bool CannotActWhileUntargetable { get; init; }

    /// <summary>
    /// Whether the unit reacts to its death, for example with a summon, in all waves. Otherwise it does so only in its first wave.
    /// </summary>
    public bool KeepsDeathReaction { get; init; }

    /// <summary>Projectile of the common attack; null if the unit only fights in melee.</summary>
    public ProjectileFlightProfile? AttackShot { get; init; }

    /// <summary>Distance to the target up to which a ranged unit attacks in melee; null if it always shoots.</summary>
    public float? MeleeRange { get; init; }

    public AttackClipNames StrikeClips { get; init; } = AttackClipNames.Plain;

    public AttackClipNames ShotClips { get; init; } = AttackClipNames.Plain;

    /// <summary>
    /// Which effect units of the passives attached to the common attack are delivered with each melee hit. With any value but None, the
    /// hit's own effect units also record the main target.
    /// </summary>
    public MeleePassiveSelectionMode MeleePassiveSelection { get; init; }

    /// <summary>
    /// Which effect units of the addition skill are delivered. The addition skill is the one that sometimes replaces a common attack.
    /// </summary>
    public AdditionEffectSelectionMode AdditionEffectSelection { get; init; } = AdditionEffectSelectionMode.Chosen;

    /// <summary>
    /// Whether the addition skill takes the time configured for it when it replaces a common attack.
    /// Otherwise it takes one attack interval.
    /// </summary>
    public bool AdditionUsesSkillTime { get; init; }

    /// <summary>
    /// Whether the common attack that the addition skill replaces ends as soon as the skill is cast, not after the attack interval.
    /// </summary>
    public bool AdditionEndsAttack { get; init; }

    /// <summary>
    /// Whether the unit can attack and cast again during a cast that has no animation clip. Otherwise such a cast occupies the unit until
    /// it is interrupted.
    /// </summary>
    public bool CanActDuringCastWithoutClip { get; init; }

    /// <summary>Whether each new cast resets the unit's kill counts, which are kept separately for each skill.</summary>
    public bool ResetsKillCountsPerCast { get; init; }

    /// <summary>Whether a skill's effect units are delivered at even intervals, even if the skill lists individual times.</summary>
    public bool DeliversAtEvenIntervals { get; init; }

    public SummonCastMode SummonMode { get; init; }

    public JointCastRole GroupRole { get; init; }

    public CastRejectionLogMessages RefusalMessages { get; init; } = CastRejectionLogMessages.Plain;

    /// <summary>Projectile for a skill's effect units that fly as bullets. If null, such effect units are dropped.</summary>
    public ProjectileFlightProfile? SkillShot { get; init; }

    /// <summary>
    /// The methods that take effect units to their targets, by trajectory. Trajectories that are not listed use the default methods.
    /// </summary>
    public TrajectoryDeliveryMap DeliveryMethods { get; init; } = new();

    /// <summary>Whether visual effects are shown while the unit's effect units are on their way to the target.</summary>
    public bool ShowsVisualEffects { get; init; }

    public HitDelaySchedulingMode HitDelayScheduling { get; init; }

    /// <summary>Whether effect units of a cast are still delivered after the caster has died.</summary>
    public bool HitsSurviveDeath { get; init; }

    /// <summary>Whether an effect unit is dropped if its target has died before the hit, even if it affects an area.</summary>
    public bool HitsNeedLivingTarget { get; init; }

    /// <summary>Whether the projectiles of the unit's skills, including those of summoned weapons, have no effect on arrival.</summary>
    public bool ProjectilesAreHarmless { get; init; }

    /// <summary>
    /// Kinds of moves, such as jumps, that extend a cast until the move is over. Other casts end after the skill's action times.
    /// </summary>
    public SkillMoveTypeSet MovesThatExtendCast { get; init; }

    /// <summary>
    /// Kinds of moves that end with a closing clip and a recovery time. If any are set, skills with any kind of move deliver their
    /// follow-up effect units when the unit arrives, and to units that it touches on its path.
    /// </summary>
    public SkillMoveTypeSet MovesWithArrivalClip { get; init; }

    /// <summary>Whether the cooldown of a jump skill counts from the landing, not from the cast.</summary>
    public bool LandingRestartsCooldown { get; init; }

    /// <summary>
    /// Whether a sudden strike, which is a fast charge, delivers follow-up
    /// effect units to every enemy that it touches and at its end point.
    /// </summary>
    public bool SuddenStrikeHitsAllTouched { get; init; }

    /// <summary>Name of the sound that is played at the start of a sudden strike; null for none.</summary>
    public string? SuddenStrikeSound { get; init; }
}
