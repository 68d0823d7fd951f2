using Engine;

namespace GameHost;

/// <summary>The children of an army's template that are shown only at times.</summary>
internal static class ArmyModelParts
{
    // They guide it.
    public const string Arrow = "Arrow";
    public const string Ring = "RingGuid";

    // Effects.
    public const string Reward = "ExRaward";
    public const string Blessing = "GetBuff";

    public static void HideAll(SceneObject army)
    {
        foreach (var name in (ReadOnlySpan<string>)[Arrow, Ring, Reward, Blessing])
            army.SetChildrenActive(name, false);
    }
}
