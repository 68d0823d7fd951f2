namespace GameHost;

/// <summary>
/// Identifies the sender of a hit message or effect. Stores ids instead of references, because an effect can outlast its sender. Only
/// soldiers have a unit id and a troop id.
/// </summary>
public readonly record struct HitSenderRef(HitSenderKind Kind, int Camp, uint Uid = 0, uint Tid = 0)
{
    /// <summary>
    /// Camp of the trap that sent the hit, which is known even if the trap no longer exists. <see cref="CampIds.Both"/> if the sender is
    /// not a trap.
    /// </summary>
    public int TrapCamp => Kind == HitSenderKind.Ambush ? Camp : CampIds.Both;

    /// <summary>
    /// Returns the soldier that sent the hit, dead or alive. Null if it has left the battlefield, or if the sender is not a soldier.
    /// </summary>
    public CUnit? FindUnit(BattlefieldLogic? battlefield) => Kind == HitSenderKind.Soldier ? battlefield?.FindUnit_By_ID(Uid) : null;

    /// <summary>
    /// Returns the commander that sent the hit, or null if the sender is not a commander. So hits by traps and army skills are credited to
    /// no commander.
    /// </summary>
    public CHero? FindHero(BattlefieldLogic? battlefield) => Kind == HitSenderKind.Hero ? battlefield?.GetHeroScript(Camp) : null;
}
