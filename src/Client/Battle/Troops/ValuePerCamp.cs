namespace GameHost;

/// <summary>Holds one object for each of the two camps.</summary>
internal sealed class ValuePerCamp<T>(T own, T enemy) where T : class
{
    public T Own => own;

    public T Enemy => enemy;

    /// <summary>Any number other than the player's camp selects the enemy.</summary>
    public T this[int camp] => camp == CampIds.Self ? own : enemy;

    /// <summary>Returns the object that belongs to a camp; null if the number is not one of the two camps.</summary>
    public T? GetOrNull(int camp) => camp is CampIds.Self or CampIds.Enemy ? this[camp] : null;
}
