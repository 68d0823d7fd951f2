namespace GameHost;

/// <summary>Effects with equal keys are the same effect, which stacks or is refreshed. The default is the key of no effect.</summary>
/// <param name="Sid">The skill.</param>
/// <param name="Uid">Its effect unit.</param>
/// <param name="Id">The attribute or periodic effect.</param>
/// <param name="Serial">0 for an effect that stacks; otherwise a number that no other record of the battle has.</param>
public readonly record struct EffectKey(int Sid, int Uid, int Id, long Serial = 0);
