namespace GameHost;

/// <summary>The definition of one trap: its area and the skill that it casts.</summary>
public sealed class Ambush_Kid : BattlefieldPropTransform
{
    public string? key;
    public float radius;

    /// <summary>Up to 100: a circle of <see cref="radius"/>. Above: a rectangle of width × 100 + length. −1 for both: no area.</summary>
    public int rect;

    /// <summary>Unless 0, the trap fires again after each interval.</summary>
    public int perpetually;

    public int sid;
    public int lev;
    public int inlev;
    public int starLev;
    public int aCamp;
    public string? modeidPath;
    public float intervalTime;
}
