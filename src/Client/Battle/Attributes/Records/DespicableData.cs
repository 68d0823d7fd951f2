namespace GameHost;

/// <summary>
/// Damage modifiers for a range of differences between two armies, in level or power. Created by scripts. Negative modifiers have no effect
/// for a difference in level; for one in power they are set off against those for the difference in level.
/// </summary>
public sealed class DespicableData
{
    /// <summary>Smallest difference between the two armies to which the modifiers apply.</summary>
    public int differenceMinValue;

    /// <summary>The modifiers apply to differences below this value. −1 means no upper limit.</summary>
    public int differenceMaxValue;

    /// <summary>Increase of the damage that the army deals, in percent.</summary>
    public float damageAddition;

    /// <summary>Reduction of the damage that the army takes, in percent.</summary>
    public float damageReduction;

    /// <summary>0 applies to both camps; other values are compared with <see cref="conditionCamp"/>.</summary>
    public int condition;

    public int conditionCamp;

    /// <summary>If not 0, weapon skills are modified too, by the two values below.</summary>
    public int artifact;

    public float artifactDamageAddition;
    public float artifactDamageReduction;
}
