namespace GameHost;

/// <summary>Army kind of the raiders: melee units whose skills move them into the enemy's ranks.</summary>
public abstract class CArmySurprise : SoldierBase
{
    protected static CombatBehaviourProfile Raider { get; } = new() { LearnsProfessionalSkill = true, SuddenStrikeHitsAllTouched = true };

    /// <summary>Profile of raiders that jump. A cast with a jump lasts until the landing, and its cooldown starts only then.</summary>
    protected static CombatBehaviourProfile Leaper { get; } =
        Raider with { MovesThatExtendCast = SkillMoveTypeSet.Jumps, LandingRestartsCooldown = true };
}
