namespace GameHost;

/// <summary>What became of one troop in a battle.</summary>
public sealed class Report_Troop
{
    public uint _tid;
    public int _camp;

    /// <summary>The corps itself.</summary>
    public int _corpsid;

    /// <summary>The kind of corps.</summary>
    public int _cid;

    /// <summary>The troop was wiped out.</summary>
    public bool _destruction;

    // Marks of a report that was not used yet; taken away as the next battle of the tower uses it.
    public bool _cidStatus;
    public bool _destructionStatus;

    /// <summary>Its soldiers at the end; null when it was wiped out.</summary>
    public List<Report_Unit>? soldierList;

    public List<Report_Unit>? getSoldierList() => soldierList;
}
