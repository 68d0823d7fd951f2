using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Watches a fight for what would end every jam, and must not: friends who pass through each other, and strikers who are shoved about.
/// Who is moved by a skill or an effect is left out.
/// </summary>
internal sealed class OverlapDetector(BattlefieldLogic field)
{
    /// <summary>Friends who squeeze past each other do not come so near, in shares of both radii.</summary>
    private const float MinOverlapFraction = 0.5f;

    private readonly List<CUnit> walkingSoldiers = [];
    private Dictionary<uint, Vector2> strikers = [], earlierStrikers = [];

    /// <summary>For how many seconds a soldier was inside a friend, all pairs together.</summary>
    public float OverlapSeconds { get; private set; }

    /// <summary>Over how many metres soldiers were shoved while they struck, all together.</summary>
    public float MetersPushed { get; private set; }

    /// <summary>To be called with every look of a <see cref="JamDetector"/>.</summary>
    public void Sample()
    {
        walkingSoldiers.Clear();
        walkingSoldiers.AddRange(field.GetBattleUnitMap().Values.Where(IsOnFoot));
        for (var i = 0; i < walkingSoldiers.Count; i++)
            for (var j = 0; j < i; j++)
                if (AreOverlapping(walkingSoldiers[i], walkingSoldiers[j]))
                    OverlapSeconds += JamDetector.SecondsPerSample;

        (strikers, earlierStrikers) = (earlierStrikers, strikers);
        strikers.Clear();
        foreach (var soldier in walkingSoldiers)
        {
            if (!soldier.m_StatusManager.isInAction())
                continue;
            var position = strikers[soldier.uID] = soldier.Position.ToGround();
            MetersPushed += Vector2.Distance(position, earlierStrikers.GetValueOrDefault(soldier.uID, position));
        }
    }

    private static bool IsOnFoot(CUnit soldier) => ReachabilityMap.CanFight(soldier) && !soldier.Suppress() && !soldier.m_attract
        && !(soldier.m_ghost || soldier.m_raid || soldier.m_jump || soldier.m_assault || soldier.m_SudenStrike);

    private static bool AreOverlapping(CUnit a, CUnit b) => a.m_camp == b.m_camp
        && Vector2.Distance(a.Position.ToGround(),
        b.Position.ToGround()) < MinOverlapFraction * (a.m_collisionRadius + b.m_collisionRadius);
}
