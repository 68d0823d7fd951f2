using System.Numerics;

namespace GameHost;

/// <summary>How the rank of a leader affects the selection of a target.</summary>
internal enum LeaderPriorityInTargeting
{
    None,

    /// <summary>The higher rank wins; with equal ranks, the nearer soldier.</summary>
    Always,

    /// <summary>A higher rank wins, but any nearer soldier considered later replaces it.</summary>
    UnlessNearer,
}

/// <summary>
/// Selects the best of the soldiers that it considers: first by target type, then by rank if leaders are preferred, then by distance. Among
/// equals, the first wins.
/// </summary>
internal struct NearestTargetSelector(Vector3 from, DesType aim, LeaderPriorityInTargeting leaders = LeaderPriorityInTargeting.None)
{
    private float bestDistance;
    private bool bestFits;

    public CUnit? Best { get; private set; }

    public int Count { get; private set; }

    /// <summary>Whether another soldier is as good a target as the best one so far, at the same distance.</summary>
    public bool IsTied { get; private set; }

    /// <summary>
    /// Distance beyond which no other soldier can be a better target than the best one so far; infinite if distance alone does not decide.
    /// </summary>
    public readonly float DecisiveRange =>
        bestFits && leaders == LeaderPriorityInTargeting.None ? MathF.Sqrt(bestDistance) : float.PositiveInfinity;

    public void Consider(CUnit candidate)
    {
        Count++;
        var (fits, distance) = (candidate.IsFindDestType(aim), Vector3.DistanceSquared(from, candidate.Position));
        if (Best is null || (fits == bestFits ? IsBetter(candidate.m_leader - Best.m_leader, distance) : fits))
        {
            Best = candidate;
            bestFits = fits;
            bestDistance = distance;
            IsTied = false;
        }
        else
            IsTied |= distance == bestDistance && fits == bestFits;
    }

    private readonly bool IsBetter(int ranksAbove, float distance) => leaders switch
    {
        LeaderPriorityInTargeting.Always when ranksAbove != 0 => ranksAbove > 0,
        LeaderPriorityInTargeting.UnlessNearer when ranksAbove > 0 => true,
        _ => distance < bestDistance,
    };
}
