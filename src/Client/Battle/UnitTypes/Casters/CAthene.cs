namespace GameHost;

/// <summary>Fights as <see cref="CFireMage"/> does.</summary>
public sealed class CAthene : CArmyMagic
{
    protected internal override CombatProfile Profile => Mage;
}
