using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Detects what would prevent all jams but must not happen: friendly soldiers who pass through each other, and attackers who are pushed
/// around. Soldiers that a skill or an effect moves are ignored.
/// </summary>
internal sealed class OverlapDetector(BattlefieldLogic field)
{
    /// <summary>
    /// Two soldiers overlap if they are closer than this fraction of the sum of their radii. Soldiers who squeeze past each other stay
    /// farther apart.
    /// </summary>
    private const float MinOverlapFraction = 0.5f;

    private readonly List<CUnit> walkingSoldiers = [];
    private Dictionary<uint, Vector2> attackers = [], earlierAttackers = [];

    /// <summary>Total time that pairs of friendly soldiers overlapped, in seconds.</summary>
    public float OverlapSeconds { get; private set; }

    /// <summary>Total distance that soldiers were pushed while attacking, in metres.</summary>
    public float MetersPushed { get; private set; }

    /// <summary>Updates the results. Must be called with every sample of a <see cref="JamDetector"/>.</summary>
    public void Sample()
    {
        walkingSoldiers.Clear();
        walkingSoldiers.AddRange(field.GetBattleUnitMap().Values.Where(IsOnFoot));
        for (var i = 0; i < walkingSoldiers.Count; i++)
            for (var j = 0; j < i; j++)
                if (AreOverlapping(walkingSoldiers[i], walkingSoldiers[j]))
                    OverlapSeconds += JamDetector.SecondsPerSample;

        (attackers, earlierAttackers) = (earlierAttackers, attackers);
        attackers.Clear();
        foreach (var soldier in walkingSoldiers)
        {
            if (!soldier.m_StatusManager.isInAction())
                continue;
            var position = attackers[soldier.uID] = soldier.Position.ToGround();
            MetersPushed += Vector2.Distance(position, earlierAttackers.GetValueOrDefault(soldier.uID, position));
        }
    }

    private static bool IsOnFoot(CUnit soldier) => ReachabilityMap.CanFight(soldier) && !soldier.Suppress() && !soldier.m_attract
        && !(soldier.m_ghost || soldier.m_raid || soldier.m_jump || soldier.m_assault || soldier.m_SudenStrike);

    private static bool AreOverlapping(CUnit a, CUnit b) => a.m_camp == b.m_camp
        && Vector2.Distance(a.Position.ToGround(), b.Position.ToGround())
            < MinOverlapFraction * (a.m_collisionRadius + b.m_collisionRadius);
}
