using Engine;

namespace GameHost;

/// <summary>
/// Data that every pass over the soldiers reads: the identity, and whether the soldier is in the fight and free to act. Fields of a base
/// class lie together at the start of an object, so one memory fetch loads them all. Keep this class small.
/// </summary>
public abstract class UnitHotData : Component
{
    public uint uID; // troop id + slot in the troop
    public int m_camp; // Camp
    public int m_leader; // MilitaryRank
    public float m_radius;
    public float m_lifeTime; // remaining seconds; 0 or less: no limit

    public bool m_Pause;
    public bool m_activate; // false while the soldier waits to be summoned
    private protected SoldierStateFlags ownStates, effectStates; // the soldier's own, and those caused by effects
    public bool m_impact, m_attract; // knocked back, pulled

    /// <summary>
    /// Whether the next step must update the soldier's passives. Set when values that they depend on, such as HP, have changed.
    /// </summary>
    internal bool PassivesAreDue;

    private protected ObfuscatedInt hitPoints;
}
