namespace GameHost;

/// <summary>
/// Who has sent a hit message or one of its effects. It holds ids and no references, because an effect can outlive its sender.
/// Only a soldier has a unit and a troop id.
/// </summary>
public readonly record struct HitSender(SenderKind Kind, int Camp, uint Uid = 0, uint Tid = 0)
{
    /// <summary>The camp whose trap has sent it, which may be gone by now; else <see cref="CampIds.Both"/>.</summary>
    public int TrapCamp => Kind == SenderKind.Ambush ? Camp : CampIds.Both;

    /// <summary>The sending soldier, dead or alive, while he is on the battlefield.</summary>
    public CUnit? FindUnit(BattlefieldLogic? battlefield) => Kind == SenderKind.Soldier ? battlefield?.FindUnit_By_ID(Uid) : null;

    /// <summary>The sending commander. Traps and camp skills resolve to nobody, so nothing is credited to them.</summary>
    public CHero? FindHero(BattlefieldLogic? battlefield) => Kind == SenderKind.Hero ? battlefield?.GetHeroScript(Camp) : null;
}
