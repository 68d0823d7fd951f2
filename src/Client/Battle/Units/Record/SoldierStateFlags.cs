namespace GameHost;

/// <summary>
/// States that a soldier can have on its own, set by its unit type, the battle or a script, or through effects. A state lasts while either
/// source has it: when an effect ends, it removes only a state that it has caused and that no other effect still causes.
/// </summary>
[Flags]
internal enum SoldierStateFlags : ushort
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
