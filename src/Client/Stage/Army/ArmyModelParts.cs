using Engine;

namespace GameHost;

/// <summary>Names of the children of an army's template that are only shown at times.</summary>
internal static class ArmyModelParts
{
    // Markers that guide the player.
    public const string Arrow = "Arrow";
    public const string Ring = "RingGuid";

    // Effects that are played at certain events.
    public const string Reward = "ExRaward";
    public const string Blessing = "GetBuff";

    public static void HideAll(SceneObject army)
    {
        foreach (var name in (ReadOnlySpan<string>)[Arrow, Ring, Reward, Blessing])
            army.SetChildrenActive(name, false);
    }
}
