namespace GameHost;

/// <summary>Mage without abilities of its own; it differs only in its skills.</summary>
public sealed class CFireMage : CArmyMagic
{
    protected internal override CombatBehaviourProfile Profile => Mage;
}
