namespace GameHost;

/// <summary>Fights as <see cref="CFireMage"/> does.</summary>
public sealed class CSilvan : CArmyMagic
{
    protected internal override CombatProfile Profile => Mage;
}
