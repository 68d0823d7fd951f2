using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Watches a fight for what would end every jam, and must not: friends who pass through each other, and strikers who are shoved about.
/// Who is moved by a skill or an effect is left out.
/// </summary>
internal sealed class SlideWatch(BattlefieldLogic field)
{
    /// <summary>Friends who squeeze past each other do not come so near, in shares of both radii.</summary>
    private const float Inside = 0.5f;

    private readonly List<CUnit> onFoot = [];
    private Dictionary<uint, Vector2> strikers = [], earlierStrikers = [];

    /// <summary>For how many seconds a soldier was inside a friend, all pairs together.</summary>
    public float InsideFriends { get; private set; }

    /// <summary>Over how many metres soldiers were shoved while they struck, all together.</summary>
    public float Shoved { get; private set; }

    /// <summary>To be called with every look of a <see cref="JamWatch"/>.</summary>
    public void Look()
    {
        onFoot.Clear();
        onFoot.AddRange(field.GetBattleUnitMap().Values.Where(IsOnFoot));
        for (var i = 0; i < onFoot.Count; i++)
            for (var j = 0; j < i; j++)
                if (AreInside(onFoot[i], onFoot[j]))
                    InsideFriends += JamWatch.SecondsPerLook;

        (strikers, earlierStrikers) = (earlierStrikers, strikers);
        strikers.Clear();
        foreach (var soldier in onFoot)
        {
            if (!soldier.m_StatusManager.isInAction())
                continue;
            var place = strikers[soldier.uID] = soldier.Position.OnGround();
            Shoved += Vector2.Distance(place, earlierStrikers.GetValueOrDefault(soldier.uID, place));
        }
    }

    private static bool IsOnFoot(CUnit soldier) => OpenGround.IsInPlay(soldier) && !soldier.Suppress() && !soldier.m_attract
        && !(soldier.m_ghost || soldier.m_raid || soldier.m_jump || soldier.m_assault || soldier.m_SudenStrike);

    private static bool AreInside(CUnit one, CUnit other) => one.m_camp == other.m_camp
        && Vector2.Distance(one.Position.OnGround(), other.Position.OnGround()) < Inside * (one.m_collisionRadius + other.m_collisionRadius);
}
