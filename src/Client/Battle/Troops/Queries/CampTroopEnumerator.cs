namespace GameHost;

/// <summary>Enumerates the troops of a camp in map order, except those in a filter.</summary>
public struct CampTroopEnumerator(Dictionary<uint, CTroop>? troops, int camp, Dictionary<uint, CTroop>? filter = null)
{
    private static readonly Dictionary<uint, CTroop> None = [];

    private Dictionary<uint, CTroop>.Enumerator all = (troops ?? None).GetEnumerator();

    public readonly CTroop Current => all.Current.Value;

    public readonly CampTroopEnumerator GetEnumerator() => this;

    public bool MoveNext()
    {
        while (all.MoveNext())
            if (Current.Camp == camp && filter?.ContainsKey(all.Current.Key) != true)
                return true;
        return false;
    }
}
