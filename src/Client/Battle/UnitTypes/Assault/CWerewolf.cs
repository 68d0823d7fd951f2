namespace GameHost;

/// <summary>The one self-booster whose leaders have a flourish.</summary>
public sealed class CWerewolf : SelfBooster
{
    protected internal override UnitForm Form => Assault;
}
