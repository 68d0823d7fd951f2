using Engine;

namespace GameHost;

/// <summary>What the scripts can set. It holds for all floors until the end of the run.</summary>
public sealed partial class CopyRobotManager
{
    // They walk on ground of their own, far below the map, where no node stands in their way.
    public const int UsualArea = 4;
    public const float UsualLineY = -49f;

    private static readonly PerGame<Settings> Set = new(() => new Settings());

    // The floors that have robots.
    public static int RobotLimitFloor { get => Set.Value.FirstFloor; set => Set.Value.FirstFloor = value; }

    public static int RobotLimitMaxFloor { get => Set.Value.LastFloor; set => Set.Value.LastFloor = value; }

    public static int MinRobotCount { get => Set.Value.Fewest; set => Set.Value.Fewest = value; }

    public static int MaxRobotCount { get => Set.Value.Most; set => Set.Value.Most = value; }

    /// <summary>For the scripts; a robot rests as long as its own record says.</summary>
    public static float MinWaitTime { get => Set.Value.ShortestRest; set => Set.Value.ShortestRest = value; }

    /// <inheritdoc cref="MinWaitTime"/>
    public static float MaxWaitTime { get => Set.Value.LongestRest; set => Set.Value.LongestRest = value; }

    /// <summary>Robots come and go by themselves.</summary>
    public static bool AutoCreateRemove { get => Set.Value.IsAutomatic; set => Set.Value.IsAutomatic = value; }

    public static float PuppetLineY { get => Set.Value.LineY; set => Set.Value.LineY = value; }

    public static int PuppetAreaIndex { get => Set.Value.Area; set => Set.Value.Area = value; }

    public static int PuppetAreaMask { get => Set.Value.AreaMask; set => Set.Value.AreaMask = value; }

    /// <summary>The heroes who may appear.</summary>
    public static List<int> HeroIdList { get => Set.Value.Heroes; set => Set.Value.Heroes = value; }

    private sealed class Settings
    {
        public int FirstFloor = 1, LastFloor = 60, Fewest = 10, Most = 20;
        public int Area = UsualArea, AreaMask = 1 << UsualArea;
        public float ShortestRest = 3f, LongestRest = 10f, LineY = UsualLineY;
        public bool IsAutomatic = true;
        public List<int> Heroes = [];
    }
}
