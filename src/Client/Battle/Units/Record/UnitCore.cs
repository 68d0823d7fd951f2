using Engine;

namespace GameHost;

/// <summary>
/// What every pass over the soldiers asks of each: who he is, and whether he is in the fight and free to act. The fields of a base
/// class lie together at the head of the object, so these come with one fetch from memory. Keep it small.
/// </summary>
public abstract class UnitCore : Component
{
    public uint uID; // troop id + place in the formation
    public int m_camp; // Camp
    public int m_leader; // MilitaryRank
    public float m_radius;
    public float m_lifeTime; // seconds left; 0 or less is no limit

    public bool m_Pause;
    public bool m_activate; // false while he waits to be summoned
    private protected SoldierStates ownStates, effectStates; // by himself, and by the effects that he carries
    public bool m_impact, m_attract; // knocked back, pulled

    /// <summary>Something has changed that his passives go by, such as his hit points. They are looked at in the next step.</summary>
    internal bool PassivesAreDue;

    private protected ObfuscatedInt hitPoints;
}
