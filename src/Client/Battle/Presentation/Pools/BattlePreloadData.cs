namespace GameHost;

/// <summary>A template or sound that a battle needs ready. Built by the scripts.</summary>
public sealed class BattlePreloadData
{
    public string? name;
    public string? path;

    /// <summary>Instances for each time it is asked for.</summary>
    public int count;

    public int targetCamp;

    /// <summary>0: always; otherwise only when the corps has learned the skill in this slot.</summary>
    public int condtionSkills;

    /// <summary>0: object template, 1: sound.</summary>
    public int resType;

    public int countFlag;
}
