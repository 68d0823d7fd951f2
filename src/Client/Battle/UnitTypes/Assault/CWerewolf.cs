namespace GameHost;

/// <summary>The one self-booster whose leaders have a flourish.</summary>
public sealed class CWerewolf : SelfBuffingAttacker
{
    protected internal override CombatProfile Profile => Assault;
}
