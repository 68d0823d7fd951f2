namespace GameHost;

public sealed class CMars : SelfBooster
{
    protected internal override UnitForm Form => WithoutFlourish;
}
