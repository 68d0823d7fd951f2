namespace GameHost;

/// <summary>The only <see cref="SelfBuffingAssaultUnit"/> whose leaders have an attack clip of their own.</summary>
public sealed class CWerewolf : SelfBuffingAssaultUnit
{
    protected internal override CombatBehaviourProfile Profile => Assault;
}
