using Engine;

namespace GameHost;

/// <summary>What the next battle is put together from.</summary>
public sealed class BattleResourcesManager
{
    private static readonly PerGame<BattleResourcesManager> Current = new(() => new BattleResourcesManager());

    public static BattleResourcesManager Instance => Current.Value;

    /// <summary>The server's random number for the next battle; part of the check of its result.</summary>
    public int ServerRandomNum { get; set; }
}
