using Engine;

namespace GameHost;

/// <summary>Shows the pop-up of a map tile on the object.</summary>
public sealed class BattleMain : Component
{
    private const string Package = "地图";

    protected override void OnFirstFrame()
    {
        ExUIPackage.LoadPackage(Package);
        Owner.Add(new WorldUiPanel { Package = Package, Item = "地块弹框" });
    }
}
