using System.Numerics;

namespace GameHost;

/// <summary>
/// A script's request to guide the army to one of several positions. Scripts are notified when it enters or leaves a position's range.
/// </summary>
public sealed class ArrowTargetInfo
{
    public const int Outside = -1;
    private const int NotTested = -2;

    /// <summary>Shows an arrow at the army that points to the first position.</summary>
    public bool bShowArrow;

    public int eventId;

    /// <summary>Index of the position whose range the army is in, or <see cref="Outside"/>.</summary>
    public int withinIndex = NotTested;

    public List<ArrowTargetItem> checkList = [];
}

public sealed class ArrowTargetItem
{
    public Vector3 pos;
    public int posId;
    public float range;

    /// <summary>Template path of the effect that marks the position; empty for none.</summary>
    public string? fxPathStr;
}

/// <summary>Event data for the scripts: the army has entered the range of another position, or left all of them.</summary>
public sealed class ArrowUpdateInfo
{
    public bool bRange;
    public int eventId;
    public int posId;
}
