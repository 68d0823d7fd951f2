namespace GameHost;

/// <summary>Statistics of a side. Damage is a negative number.</summary>
internal sealed class CampBattleStatistics
{
    public int Dealt;
    public int Healed;
    public int Taken;
    public int Lost;

    public List<CTroopsData> Troops { get; } = [];

    /// <summary>The camp's dead soldiers in order of death, each as the id of its kind.</summary>
    public List<int> Fallen { get; } = [];

    public List<uint> WipedOut { get; } = [];

    public Dictionary<int, Reports_Skills> Skills { get; } = [];

    /// <summary>Losses of each of the camp's troops. Null until the battle is over.</summary>
    public List<Report_Troop>? Casualties { get; set; }
}
