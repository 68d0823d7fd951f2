using System.Numerics;

namespace GameHost;

internal enum LeaderPreference
{
    None,

    /// <summary>A higher rank wins; among equals the nearer.</summary>
    Always,

    /// <summary>A higher rank wins, but so does anybody nearer who is met later.</summary>
    UnlessNearer,
}

/// <summary>
/// Keeps the best of the soldiers it is shown: one who fits the aim before one who does not, then by rank if that counts, then the nearer.
/// Of equals the earlier stays.
/// </summary>
internal struct TargetSelector(Vector3 from, DesType aim, LeaderPreference leaders = LeaderPreference.None)
{
    private float bestDistance;
    private bool bestFits;

    public CUnit? Best { get; private set; }

    public int Count { get; private set; }

    /// <summary>Another one fits as well as the best and is just as near.</summary>
    public bool IsTied { get; private set; }

    /// <summary>Nobody who is farther off than this could be better.</summary>
    public readonly float DecisiveRange =>
        bestFits && leaders == LeaderPreference.None ? MathF.Sqrt(bestDistance) : float.PositiveInfinity;

    public void Consider(CUnit candidate)
    {
        Count++;
        var (fits, distance) = (candidate.IsFindDestType(aim), Vector3.DistanceSquared(from, candidate.Position));
        if (Best is null || (fits == bestFits ? IsBetter(candidate.m_leader - Best.m_leader, distance) : fits))
            (Best, bestFits, bestDistance, IsTied) = (candidate, fits, distance, false);
        else
            IsTied |= distance == bestDistance && fits == bestFits;
    }

    private readonly bool IsBetter(int ranksAbove, float distance) => leaders switch
    {
        LeaderPreference.Always when ranksAbove != 0 => ranksAbove > 0,
        LeaderPreference.UnlessNearer when ranksAbove > 0 => true,
        _ => distance < bestDistance,
    };
}
