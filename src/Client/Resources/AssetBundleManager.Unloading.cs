using Engine;

namespace ResManager;

public static partial class AssetBundleManager
{
    private const float CheckInterval = 1f;

    /// <summary>Has the bundle unloaded at the next check, if nobody needs it then.</summary>
    public static void CheckAssetBundleInfo(string bundleName)
    {
        if (Now.NeverUnloaded.Contains(bundleName))
            return;
        Now.WaitingForCheck.Enqueue(bundleName);
        if (!Game.Current.Timers.Contains(OnCheckUnusedEvent))
            Game.Current.Timers.Add(CheckInterval, 0, OnCheckUnusedEvent);
    }

    public static void CheckAllUnused()
    {
        foreach (var bundle in Now.Loaded.Values.Where(b => b.IsUnused()))
            CheckAssetBundleInfo(bundle.abName);
    }

    /// <summary>Keeps the bundle loaded until everything is reset.</summary>
    public static void AddDontUnloadBundleName(string bundleName) => Now.NeverUnloaded.Add(bundleName);

    /// <summary>Unloads everything and forgets the catalogue, so that it is read again from the lists that are there by then.</summary>
    public static void ResetAll()
    {
        foreach (var bundle in Now.Loaded.Values)
            bundle.CancelAsyncAndLoadAB();
        Bundle.CloseAll();
        Now.Loaded.Clear();
        Now.Catalogue = null;
    }

    public static void LogAllLoadAB()
    {
        foreach (var name in Now.Loaded.Keys)
            Log.Info($"{name} 加载中");
        Log.Info($"总个数 {Now.Loaded.Count}");
    }

    private static void OnCheckUnusedEvent()
    {
        while (Now.WaitingForCheck.TryDequeue(out var name))
        {
            if (!Now.Loaded.TryGetValue(name, out var bundle) || !bundle.IsUnused())
                continue;
            Now.Loaded.Remove(name);
            bundle.Dispose();
            Log.Info($"check \"{name}\" is unused , and remove it");
        }
        Game.Current.Timers.Remove(OnCheckUnusedEvent);
    }
}
