namespace GameHost;

/// <summary>The camps as the plain numbers that records and scripts carry.</summary>
public static class CampIds
{
    /// <summary>Where a camp chooses among others: no choice.</summary>
    public const int Both = 0;

    public const int Self = (int)Camp.Self;
    public const int Enemy = (int)Camp.Enemy;

    /// <summary>No camp fights under this number: it names the pool of summoned and sent troops.</summary>
    public const int Support = 3;

    public static int Other(int camp) => camp == Enemy ? Self : Enemy;
}
