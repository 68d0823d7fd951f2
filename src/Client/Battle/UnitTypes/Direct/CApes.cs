/*
 * Takes its behaviour from Brute, with AdditionUsesSkillTime as the only setting changed.
 */
namespace GameHost;

/// <summary>Beast without special abilities.</summary>
public sealed class CApes : GreatBeastUnit
{
    private static readonly CombatBehaviourProfile Own = Brute with { AdditionUsesSkillTime = true };

    protected internal override CombatBehaviourProfile Profile => Own;
}
