using Engine;

namespace GameHost;

/// <summary>Effects with equal keys are the same effect, which stacks or is refreshed. The default is the key of no effect.</summary>
/// <param name="Sid">The skill.</param>
/// <param name="Uid">Its effect unit.</param>
/// <param name="Id">The attribute or periodic effect.</param>
/// <param name="Serial">0 for an effect that stacks; otherwise a number that no other record of the battle has.</param>
public readonly record struct EffectKey(int Sid, int Uid, int Id, long Serial = 0)
{
    private static readonly PerGame<Dictionary<string, EffectKey>> Names = new(() => []);

    /// <summary>For the scripts, who know an effect by a name. No effect of a skill has such a key.</summary>
    internal static EffectKey Named(string? name)
    {
        if (name is null)
            return default;
        Names.Value.TryAdd(name, new EffectKey(Sid: 0, Uid: 0, Id: 0, Serial: -1 - Names.Value.Count));
        return Names.Value[name];
    }
}
