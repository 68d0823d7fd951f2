using Engine;

namespace ResManager;

public static partial class AssetBundleManager
{
    private const float CheckInterval = 1f;

    /// <summary>Has the bundle unloaded at the next check, if nobody needs it then.</summary>
    public static void CheckAssetBundleInfo(string bundleName)
    {
        Now.WaitingForCheck.Enqueue(bundleName);
        if (!Game.Current.Timers.Contains(OnCheckUnusedEvent))
            Game.Current.Timers.Add(CheckInterval, 0, OnCheckUnusedEvent);
    }

    public static void CheckAllUnused()
    {
        foreach (var bundle in Now.Loaded.Values.Where(CanGo))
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
            if (!Now.Loaded.TryGetValue(name, out var bundle) || !CanGo(bundle))
                continue;
            Now.Loaded.Remove(name);
            bundle.Dispose();
            foreach (var needed in bundle.Dependencies)
                CheckAssetBundleInfo(needed.abName);
            Log.Info($"check \"{name}\" is unused , and remove it");
        }
        Game.Current.Timers.Remove(OnCheckUnusedEvent);
    }

    /// <summary>Nobody uses the bundle, and no other one needs it. Of bundles that need each other none is used then.</summary>
    private static bool CanGo(AssetBundleInfo bundle) => IsFree(bundle) && Now.Loaded.Values
        .Where(other => other.Dependencies.Contains(bundle))
        .All(other => bundle.Dependencies.Contains(other) && IsFree(other));

    private static bool IsFree(AssetBundleInfo bundle) => bundle.IsUnused() && !Now.NeverUnloaded.Contains(bundle.abName);
}
