namespace GameHost;

/// <summary>A walk over the troops of one camp that a filter does not name, in the order of their map.</summary>
public struct TroopsOfCamp(Dictionary<uint, CTroop>? troops, int camp, Dictionary<uint, CTroop>? filter = null)
{
    private static readonly Dictionary<uint, CTroop> None = [];

    private Dictionary<uint, CTroop>.Enumerator all = (troops ?? None).GetEnumerator();

    public readonly CTroop Current => all.Current.Value;

    public readonly TroopsOfCamp GetEnumerator() => this;

    public bool MoveNext()
    {
        while (all.MoveNext())
            if (Current.Camp == camp && filter?.ContainsKey(all.Current.Key) != true)
                return true;
        return false;
    }
}
