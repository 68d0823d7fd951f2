namespace GameHost;

/// <summary>
/// States in which a soldier can be by himself, as his kind, the battle or a script has it, and which effects can bring over him. He is in
/// one until neither holds any more: an effect takes away only what it has brought, and only the last that has brought it.
/// </summary>
[Flags]
internal enum SoldierStates : ushort
{
    None = 0,
    Stunned = 1,
    Afraid = 2,
    Bound = 4,
    Silenced = 8,
    Blind = 16,
    Charmed = 32,
    Invincible = 64,
    Hidden = 128,
    Cooperating = 256,
}
