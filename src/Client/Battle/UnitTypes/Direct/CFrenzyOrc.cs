namespace GameHost;

/// <summary>Leaps at the enemy, and strikes where he lands.</summary>
public sealed class CFrenzyOrc : Beast
{
    private static readonly CombatProfile Own = Brute with { MovesWithArrivalClip = SkillMoves.Jumps };

    protected internal override CombatProfile Profile => Own;
}
