namespace GameHost;

/// <summary>Defender that attacks in melee and throws projectiles with its skills.</summary>
public sealed class CPaviseSpearmen : CArmyDefensive
{
    private static readonly CombatBehaviourProfile Own = Thrower(speed: 45);

    protected internal override CombatBehaviourProfile Profile => Own;
}
