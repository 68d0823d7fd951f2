namespace GameHost;

public sealed class CIrene : SelfBooster
{
    protected internal override UnitForm Form => WithoutFlourish;
}
