namespace GameHost;

/// <summary>A template or sound to load before a battle. Filled by scripts.</summary>
public sealed class BattlePreloadData
{
    public string? name;
    public string? path;

    /// <summary>Number of instances per request.</summary>
    public int count;

    public int targetCamp;

    /// <summary>0 if it is always needed; otherwise it is needed when the corps has learned the skill in this slot.</summary>
    public int condtionSkills;

    /// <summary>0 for an object template, 1 for a sound.</summary>
    public int resType;

    /// <summary>Number of requests that share the instances; 0 if each needs its own.</summary>
    public int countFlag;
}
