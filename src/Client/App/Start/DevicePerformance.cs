using Engine;
using Vrk;

namespace GameHost;

/// <summary>Rates the device by its memory, from 1 (weakest) to 5, and stores the result in the preferences.</summary>
public static class DevicePerformance
{
    /// <summary>
    /// Preference key of the device's memory level, from 1 (least memory) to 5. The higher it is, the more the game keeps in memory.
    /// </summary>
    public const string MemoryLevel = "memoryLv";

    /// <summary>Preference key of the load level, from 1 to 5: how much the game preloads, and the quality of its graphics.</summary>
    public const string LoadLevel = "loadResLv";

    /// <summary>
    /// Ratings of Apple devices, and below of Android devices, by their memory: the first row with at least as many megabytes as the device
    /// has gives its memory level and load level. With more memory than in any row, both are 5.
    /// </summary>
    private static readonly (int Megabytes, int Memory, int Load)[] Apple = [(1000, 1, 1), (1500, 2, 2), (2000, 3, 5), (4000, 4, 5)];
    private static readonly (int Megabytes, int Memory, int Load)[] Android = [(1000, 1, 1), (2000, 2, 2), (4000, 3, 3), (6000, 4, 4)];

    /// <summary>
    /// Rates this device. The platform's services report every device as an Android phone, so computers are detected here.
    /// </summary>
    public static void CheckMemoryPerformance()
    {
        var device = SDKCenter.GetDevice();
        var isPhone = OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();
        var (memory, load) = Rate(isPhone ? device.GetDeviceType() : DeviceType.None, device.GetDeviceRam());
        Preferences.Set(MemoryLevel, memory);
        Preferences.Set(LoadLevel, load);
    }

    public static (int Memory, int Load) Rate(DeviceType type, int megabytes)
    {
        var levels = type switch
        {
            DeviceType.iPhone or DeviceType.iPad => Apple,
            DeviceType.Android => Android,
            _ => [],
        };
        foreach (var level in levels)
            if (megabytes <= level.Megabytes)
                return (level.Memory, level.Load);
        return (5, 5);
    }
}
