using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What there is to know about the device the game runs on.</summary>
public static class HostMachine
{
    /// <summary>In bytes. The runtime's own setting for it is heeded only in the environment, not in a program's configuration.</summary>
    private const long NoGcBudget = 64 << 20;

    /// <summary>Languages by the code their names begin with in the system's settings ("zh_CN.UTF-8").</summary>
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

    /// <summary>Names this installation: drawn on the first start and kept in the preferences.</summary>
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

    /// <summary>The player's language in English, "ChineseSimplified" for example.</summary>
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

    /// <summary>Bytes the game uses now.</summary>
    public static long UsedMemory => GC.GetTotalMemory(forceFullCollection: false);

    /// <summary>Bytes the game holds beyond those, to use them soon.</summary>
    public static long ReservedMemory => Math.Max(0, GC.GetGCMemoryInfo().TotalCommittedBytes - UsedMemory);

    /// <summary>Most of the device's memory was in use, by whatever program, when the runtime last looked.</summary>
    public static bool IsMemoryLow => GC.GetGCMemoryInfo() is { Index: > 0 } memory
        && memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;

    /// <summary>
    /// Collects once, and not again before <see cref="NoGcBudget"/> is used up, so that a battle passes without: each collection would cost
    /// a frame. The one now also moves what was made lately close together, which makes passes over it quicker.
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
            // The runtime of a 32-bit machine never has as much room. The battle goes on with collections.
        }
    }

    public static bool IsOnline => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The IPv4 address in the network, the last one where there are several; empty without a network.</summary>
    public static string IpAddress => NetworkInterface.GetAllNetworkInterfaces()
        .SelectMany(i => i.GetIPProperties().UnicastAddresses)
        .LastOrDefault(a => a.Address.AddressFamily == AddressFamily.InterNetwork)?.Address.ToString() ?? "";
}
