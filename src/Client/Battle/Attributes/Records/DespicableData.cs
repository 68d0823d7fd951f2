namespace GameHost;

/// <summary>Damage modifiers for a range of differences between two armies, in level or power. Created by scripts.</summary>
public sealed class DespicableData
{
    /// <summary>Inclusive.</summary>
    public int differenceMinValue;

    /// <summary>Exclusive; −1 for no upper limit.</summary>
    public int differenceMaxValue;

    // In percent; negative values count as 0.
    public float damageAddition;
    public float damageReduction;

    /// <summary>0 applies to both camps; other values are compared with <see cref="conditionCamp"/>.</summary>
    public int condition;

    public int conditionCamp;

    /// <summary>If not 0, weapon skills are modified too, by the two values below.</summary>
    public int artifact;

    public float artifactDamageAddition;
    public float artifactDamageReduction;
}
