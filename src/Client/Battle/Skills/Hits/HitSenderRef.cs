namespace GameHost;

/// <summary>
/// Identifies the sender of a hit message or effect. Stores ids instead of references, because an effect can outlast its sender. Only
/// soldiers have a unit id and a troop id.
/// </summary>
public readonly record struct HitSenderRef(HitSenderKind Kind, int Camp, uint Uid = 0, uint Tid = 0)
{
    /// <summary>
    /// The camp of the trap that sent the hit, even if the trap is gone. <see cref="CampIds.Both"/> if the sender is no trap.
    /// </summary>
    public int TrapCamp => Kind == HitSenderKind.Ambush ? Camp : CampIds.Both;

    /// <summary>The sending soldier, dead or alive, while it is on the battlefield.</summary>
    public CUnit? FindUnit(BattlefieldLogic? battlefield) => Kind == HitSenderKind.Soldier ? battlefield?.FindUnit_By_ID(Uid) : null;

    /// <summary>
    /// Returns the commander that sent the hit. Null for traps and army skills, so that nothing is credited to a commander.
    /// </summary>
    public CHero? FindHero(BattlefieldLogic? battlefield) => Kind == HitSenderKind.Hero ? battlefield?.GetHeroScript(Camp) : null;
}
