namespace GameHost;

/// <summary>State of a troop at the end of a battle.</summary>
public sealed class Report_Troop
{
    public uint _tid;
    public int _camp;

    /// <summary>Id of the corps.</summary>
    public int _corpsid;

    /// <summary>Kind of corps.</summary>
    public int _cid;

    /// <summary>The troop was wiped out.</summary>
    public bool _destruction;

    // True until the next battle in the tower has used this report.
    public bool _cidStatus;
    public bool _destructionStatus;

    /// <summary>Soldiers that were still in the troop at the end; null if there were none.</summary>
    public List<Report_Unit>? soldierList;

    public List<Report_Unit>? getSoldierList() => soldierList;
}
