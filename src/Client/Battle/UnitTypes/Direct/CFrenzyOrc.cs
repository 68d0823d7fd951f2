namespace GameHost;

/// <summary>Beast that jumps at enemies and hits where it lands.</summary>
public sealed class CFrenzyOrc : GreatBeastUnit
{
    private static readonly CombatBehaviourProfile Own = Brute with { MovesWithArrivalClip = SkillMoveTypeSet.Jumps };

    protected internal override CombatBehaviourProfile Profile => Own;
}
