namespace GameHost;

/// <summary>Beast without special abilities.</summary>
public sealed class CApes : Beast
{
    private static readonly CombatProfile Own = Brute with { AdditionUsesSkillTime = true };

    protected internal override CombatProfile Profile => Own;
}
