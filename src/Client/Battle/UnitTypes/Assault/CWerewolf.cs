namespace GameHost;

/// <summary>The only <see cref="SelfBuffingAttacker"/> whose leaders have an attack clip of their own.</summary>
public sealed class CWerewolf : SelfBuffingAttacker
{
    protected internal override CombatProfile Profile => Assault;
}
