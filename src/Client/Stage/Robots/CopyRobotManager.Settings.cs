using Engine;

namespace GameHost;

/// <summary>What the scripts can set. It holds for all floors until the end of the run.</summary>
public sealed partial class CopyRobotManager
{
    // They walk on ground of their own, far below the map, where no node stands in their way.
    public const int DefaultArea = 4;
    public const float DefaultLineY = -49f;

    private static readonly PerGame<RobotSettings> CurrentSettings = new(() => new RobotSettings());

    // The floors that have robots.
    public static int RobotLimitFloor { get => CurrentSettings.Value.FirstFloor; set => CurrentSettings.Value.FirstFloor = value; }

    public static int RobotLimitMaxFloor { get => CurrentSettings.Value.LastFloor; set => CurrentSettings.Value.LastFloor = value; }

    public static int MinRobotCount { get => CurrentSettings.Value.MinRobots; set => CurrentSettings.Value.MinRobots = value; }

    public static int MaxRobotCount { get => CurrentSettings.Value.MaxRobots; set => CurrentSettings.Value.MaxRobots = value; }

    /// <summary>For the scripts; a robot rests as long as its own record says.</summary>
    public static float MinWaitTime { get => CurrentSettings.Value.MinRestSeconds; set => CurrentSettings.Value.MinRestSeconds = value; }

    /// <inheritdoc cref="MinWaitTime"/>
    public static float MaxWaitTime { get => CurrentSettings.Value.MaxRestSeconds; set => CurrentSettings.Value.MaxRestSeconds = value; }

    /// <summary>Robots come and go by themselves.</summary>
    public static bool AutoCreateRemove { get => CurrentSettings.Value.IsAutomatic; set => CurrentSettings.Value.IsAutomatic = value; }

    public static float PuppetLineY { get => CurrentSettings.Value.LineY; set => CurrentSettings.Value.LineY = value; }

    public static int PuppetAreaIndex { get => CurrentSettings.Value.Area; set => CurrentSettings.Value.Area = value; }

    public static int PuppetAreaMask { get => CurrentSettings.Value.AreaMask; set => CurrentSettings.Value.AreaMask = value; }

    /// <summary>The heroes who may appear.</summary>
    public static List<int> HeroIdList { get => CurrentSettings.Value.Heroes; set => CurrentSettings.Value.Heroes = value; }

    private sealed class RobotSettings
    {
        public int FirstFloor = 1, LastFloor = 60, MinRobots = 10, MaxRobots = 20;
        public int Area = DefaultArea, AreaMask = 1 << DefaultArea;
        public float MinRestSeconds = 3f, MaxRestSeconds = 10f, LineY = DefaultLineY;
        public bool IsAutomatic = true;
        public List<int> Heroes = [];
    }
}
