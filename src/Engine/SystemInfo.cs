using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Facts about the computer the game runs on, and control of its garbage collection.</summary>
public static class SystemInfo
{
    /// <summary>
    /// Number of bytes that can be allocated after <see cref="SuppressGc"/> before the next garbage collection. The runtime's own setting
    /// for this works only as an environment variable, not in a program's configuration.
    /// </summary>
    private const long NoGcBudget = 64 << 20;

    /// <summary>
    /// English names of languages, by the beginning of the locale name that the operating system gives, such as "zh" for "zh_CN.UTF-8".
    /// </summary>
    private static readonly Dictionary<string, string> Languages = new()
    {
        ["zh_TW"] = "ChineseTraditional",
        ["zh_HK"] = "ChineseTraditional",
        ["zh"] = "ChineseSimplified",
        ["vi"] = "Vietnamese",
        ["ar"] = "Arabic",
        ["es"] = "Spanish",
        ["de"] = "German",
        ["fr"] = "French",
        ["ru"] = "Russian",
    };

    /// <summary>Identifies this installation. Generated on first use and stored in the preferences.</summary>
    public static string Id
    {
        get
        {
            const string key = "deviceId";
            if (!Preferences.Has(key))
                Preferences.Set(key, Guid.NewGuid().ToString("N"));
            return Preferences.GetText(key);
        }
    }

    public static string Model => $"{RuntimeInformation.OSArchitecture} computer with {Environment.ProcessorCount} cores";

    public static string System => RuntimeInformation.OSDescription;

    /// <summary>
    /// Language of the player's operating system by its English name, for example "ChineseSimplified". "English" if it is unknown.
    /// </summary>
    public static string Language
    {
        get
        {
            var setting = Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all
                ? all
                : Environment.GetEnvironmentVariable("LANG");
            return Languages.FirstOrDefault(l => setting?.StartsWith(l.Key) == true).Value ?? "English";
        }
    }

    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Size of all objects on the managed heap, in bytes.</summary>
    public static long UsedMemory => GC.GetTotalMemory(forceFullCollection: false);

    /// <summary>Memory that the managed heap has reserved beyond <see cref="UsedMemory"/>, in bytes.</summary>
    public static long ReservedMemory => Math.Max(0, GC.GetGCMemoryInfo().TotalCommittedBytes - UsedMemory);

    /// <summary>Whether the computer's memory was nearly full at the last garbage collection, whichever program used it.</summary>
    public static bool IsMemoryLow => GC.GetGCMemoryInfo() is { Index: > 0 } memory
        && memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;

    /// <summary>
    /// Collects garbage now, and then not again until <see cref="NoGcBudget"/> bytes are allocated: a battle should run without
    /// collections, as each costs a frame. This collection also moves recently created objects together in memory, which makes loops over
    /// them faster.
    /// </summary>
    public static void SuppressGc()
    {
        GC.Collect(1, GCCollectionMode.Forced, blocking: true, compacting: true);
        try
        {
            GC.TryStartNoGCRegion(NoGcBudget, disallowFullBlockingGC: true);
        }
        catch (ArgumentOutOfRangeException)
        {
            // A 32-bit runtime cannot reserve that much memory. The battle then runs with normal collections.
        }
    }

    public static bool IsOnline => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The computer's IPv4 address in the network, the last one if there are several; "127.0.0.1" without a network.</summary>
    public static string IpAddress => NetworkInterface.GetAllNetworkInterfaces()
        .SelectMany(i => i.GetIPProperties().UnicastAddresses)
        .LastOrDefault(a => a.Address.AddressFamily == AddressFamily.InterNetwork)?.Address.ToString() ?? "";
}
