namespace GameHost;

/// <summary>One of something for each side.</summary>
internal sealed class PerCamp<T>(T own, T enemy) where T : class
{
    public T Own => own;

    public T Enemy => enemy;

    /// <summary>Whoever is not of the player's camp counts as the enemy.</summary>
    public T this[int camp] => camp == CampIds.Self ? own : enemy;

    /// <summary>Null for a number that is neither camp.</summary>
    public T? FindExact(int camp) => camp is CampIds.Self or CampIds.Enemy ? this[camp] : null;
}
