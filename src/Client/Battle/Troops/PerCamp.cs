namespace GameHost;

/// <summary>One of something for each side.</summary>
internal sealed class PerCamp<T>(T own, T enemy) where T : class
{
    public T Own => own;

    public T Enemy => enemy;

    /// <summary>Whoever is not of the player's camp counts as the enemy.</summary>
    public T this[int camp] => camp == Camps.Self ? own : enemy;

    /// <summary>Null for a number that is neither camp.</summary>
    public T? Exactly(int camp) => camp is Camps.Self or Camps.Enemy ? this[camp] : null;
}
