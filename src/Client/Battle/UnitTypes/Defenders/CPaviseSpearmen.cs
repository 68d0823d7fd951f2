namespace GameHost;

/// <summary>Stabs by hand, and throws what his skills send.</summary>
public sealed class CPaviseSpearmen : CArmyDefensive
{
    private static readonly CombatProfile Own = Thrower(speed: 45);

    protected internal override CombatProfile Profile => Own;
}
