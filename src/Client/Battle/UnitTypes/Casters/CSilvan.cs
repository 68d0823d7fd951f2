namespace GameHost;

/// <summary>Fights like <see cref="CFireMage"/>.</summary>
public sealed class CSilvan : CArmyMagic
{
    protected internal override CombatBehaviourProfile Profile => Mage;
}
