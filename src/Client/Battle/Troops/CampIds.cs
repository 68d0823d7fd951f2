namespace GameHost;

/// <summary>Camps as the plain numbers used by records and scripts.</summary>
public static class CampIds
{
    /// <summary>Matches both camps when used as a filter.</summary>
    public const int Both = 0;

    public const int Self = (int)Camp.Self;
    public const int Enemy = (int)Camp.Enemy;

    /// <summary>
    /// Camp number under which the object pools hold the soldiers of summoned and reinforcing troops.
    /// Such troops fight for one of the two camps.
    /// </summary>
    public const int Support = 3;

    public static int Other(int camp) => camp == Enemy ? Self : Enemy;
}
