namespace GameHost;

/// <summary>Beast that jumps at enemies and hits where it lands.</summary>
public sealed class CFrenzyOrc : Beast
{
    private static readonly CombatProfile Own = Brute with { MovesWithArrivalClip = SkillMoveTypes.Jumps };

    protected internal override CombatProfile Profile => Own;
}
