namespace GameHost;

/// <summary>Leaps at the enemy, and strikes where he lands.</summary>
public sealed class CFrenzyOrc : Beast
{
    private static readonly UnitForm Own = Brute with { ArrivesFrom = Moves.Jumps };

    protected internal override UnitForm Form => Own;
}
