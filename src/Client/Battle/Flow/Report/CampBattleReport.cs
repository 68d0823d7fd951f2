namespace GameHost;

/// <summary>One side's page of the report. Damage counts below 0.</summary>
internal sealed class CampBattleReport
{
    public int Dealt;
    public int Healed;
    public int Taken;
    public int Lost;

    public List<CTroopsData> Troops { get; } = [];

    /// <summary>The kinds of its fallen, in the order in which they fell.</summary>
    public List<int> Fallen { get; } = [];

    public List<uint> WipedOut { get; } = [];

    public Dictionary<int, Reports_Skills> Skills { get; } = [];

    /// <summary>Null until the end.</summary>
    public List<Report_Troop>? Casualties { get; set; }
}
