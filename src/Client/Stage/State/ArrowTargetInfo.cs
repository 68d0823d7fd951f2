using System.Numerics;

namespace GameHost;

/// <summary>Places that the scripts guide the army to. They hear when it comes near one, and when it leaves.</summary>
public sealed class ArrowTargetInfo
{
    public const int Outside = -1;
    private const int NotTested = -2;

    /// <summary>An arrow at the army points to the first place.</summary>
    public bool bShowArrow;

    public int eventId;

    /// <summary>The place that the army is near.</summary>
    public int withinIndex = NotTested;

    public List<ArrowTargetItem> checkList = [];
}

public sealed class ArrowTargetItem
{
    public Vector3 pos;
    public int posId;
    public float range;

    /// <summary>The effect that marks the place; empty for none.</summary>
    public string? fxPathStr;
}

/// <summary>What the scripts hear when the army has come near another place, or left all.</summary>
public sealed class ArrowUpdateInfo
{
    public bool bRange;
    public int eventId;
    public int posId;
}
