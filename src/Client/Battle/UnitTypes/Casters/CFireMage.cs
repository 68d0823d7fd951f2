namespace GameHost;

/// <summary>A mage and nothing more: what sets him apart is in his skills.</summary>
public sealed class CFireMage : CArmyMagic
{
    protected internal override CombatProfile Profile => Mage;
}
