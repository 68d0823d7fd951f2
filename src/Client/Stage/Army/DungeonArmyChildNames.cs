using Engine;

namespace GameHost;

/// <summary>Names of the children of an army's template that are only shown at times.</summary>
internal static class DungeonArmyChildNames
{
    // Shown while scripts guide the army to a position: an arrow, and a ring under the army.
    public const string Arrow = "Arrow";
    public const string Ring = "RingGuid";

    /// <summary>Name of the army's child object that shows the effect for a collected reward.</summary>
    public const string Reward = "ExRaward";

    /// <summary>Name of the army's child object that shows the effect for a blessing.</summary>
    public const string Blessing = "GetBuff";

    public static void HideAll(SceneObject army)
    {
        foreach (var name in (ReadOnlySpan<string>)[Arrow, Ring, Reward, Blessing])
            army.SetChildrenActive(name, false);
    }
}
