using Engine;

namespace GameHost;

/// <summary>Shows the pop-up of a tile of the map on its object.</summary>
public sealed class BattleMain : Component
{
    private const string Package = "地图";

    protected override void OnFirstFrame()
    {
        ExUIPackage.LoadPackage(Package);
        Owner.Add(new UiPanel { Package = Package, Item = "地块弹框" });
    }
}
