using Engine;

namespace GameHost;

/// <summary>Settings for scripts. They apply to all floors until the game is closed.</summary>
public sealed partial class CopyRobotManager
{
    /// <summary>Number of the navigation area that the robots, which are other armies on the floor, walk on.</summary>
    public const int DefaultArea = 4;

    /// <summary>Height of the ground that the robots walk on. It lies far below the map, where no node blocks their path.</summary>
    public const float DefaultLineY = -49f;

    private static readonly PerGame<DungeonWanderingArmySettings> CurrentSettings = new(() => new DungeonWanderingArmySettings());

    // First and last floor with robots.
    public static int RobotLimitFloor { get => CurrentSettings.Value.FirstFloor; set => CurrentSettings.Value.FirstFloor = value; }

    public static int RobotLimitMaxFloor { get => CurrentSettings.Value.LastFloor; set => CurrentSettings.Value.LastFloor = value; }

    public static int MinRobotCount { get => CurrentSettings.Value.MinRobots; set => CurrentSettings.Value.MinRobots = value; }

    public static int MaxRobotCount { get => CurrentSettings.Value.MaxRobots; set => CurrentSettings.Value.MaxRobots = value; }

    /// <summary>Only used by scripts: a robot rests as long as its <see cref="PuppetData"/> says.</summary>
    public static float MinWaitTime { get => CurrentSettings.Value.MinRestSeconds; set => CurrentSettings.Value.MinRestSeconds = value; }

    /// <inheritdoc cref="MinWaitTime"/>
    public static float MaxWaitTime { get => CurrentSettings.Value.MaxRestSeconds; set => CurrentSettings.Value.MaxRestSeconds = value; }

    /// <summary>Whether robots are added and removed automatically.</summary>
    public static bool AutoCreateRemove { get => CurrentSettings.Value.IsAutomatic; set => CurrentSettings.Value.IsAutomatic = value; }

    public static float PuppetLineY { get => CurrentSettings.Value.LineY; set => CurrentSettings.Value.LineY = value; }

    public static int PuppetAreaIndex { get => CurrentSettings.Value.Area; set => CurrentSettings.Value.Area = value; }

    public static int PuppetAreaMask { get => CurrentSettings.Value.AreaMask; set => CurrentSettings.Value.AreaMask = value; }

    /// <summary>Ids of the heroes that can lead a robot.</summary>
    public static List<int> HeroIdList { get => CurrentSettings.Value.Heroes; set => CurrentSettings.Value.Heroes = value; }

    private sealed class DungeonWanderingArmySettings
    {
        public int FirstFloor = 1, LastFloor = 60, MinRobots = 10, MaxRobots = 20;
        public int Area = DefaultArea, AreaMask = 1 << DefaultArea;
        public float MinRestSeconds = 3f, MaxRestSeconds = 10f, LineY = DefaultLineY;
        public bool IsAutomatic = true;
        public List<int> Heroes = [];
    }
}
