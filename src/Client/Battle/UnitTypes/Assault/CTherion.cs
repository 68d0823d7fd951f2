/*
 * Inherits all behaviour from SelfBooster, replacing only the form it reports.
 */
namespace GameHost;

public sealed class CTherion : SelfBooster
{
    protected internal override UnitForm Form => WithoutFlourish;
}
