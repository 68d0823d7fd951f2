namespace GameHost;

/// <summary>One trap: where it is sprung and the skill it casts.</summary>
public sealed class Ambush_Kid : BattlefieldPropPlacement
{
    public string? key;
    public float radius;

    /// <summary>Up to 100: a circle of <see cref="radius"/>; above: a rectangle, width × 100 + depth; −1 for both: no area.</summary>
    public int rect;

    /// <summary>Not 0: fires again after every interval.</summary>
    public int perpetually;

    public int sid;
    public int lev;
    public int inlev;
    public int starLev;
    public int aCamp;
    public string? modeidPath;
    public float intervalTime;
}
