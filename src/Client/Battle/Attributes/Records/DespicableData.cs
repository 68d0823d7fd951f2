namespace GameHost;

/// <summary>One band of a gap between two armies, in level or power, and what it does to their damage. Built by the scripts.</summary>
public sealed class DespicableData
{
    /// <summary>Included.</summary>
    public int differenceMinValue;

    /// <summary>Not included; −1: no upper end.</summary>
    public int differenceMaxValue;

    // In percent; below 0 counts as 0.
    public float damageAddition;
    public float damageReduction;

    /// <summary>0: serves both sides; otherwise compared with <see cref="conditionCamp"/>.</summary>
    public int condition;

    public int conditionCamp;

    /// <summary>Not 0: also for the skills of weapons, with the two values below.</summary>
    public int artifact;

    public float artifactDamageAddition;
    public float artifactDamageReduction;
}
