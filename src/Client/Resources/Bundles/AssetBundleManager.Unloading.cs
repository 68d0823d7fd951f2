using Engine;

namespace ResManager;

public static partial class AssetBundleManager
{
    private const float CheckInterval = 1f;

    /// <summary>Unloads the bundle at the next check if it is unused then.</summary>
    public static void CheckAssetBundleInfo(string bundleName)
    {
        CurrentState.UnloadCandidates.Enqueue(bundleName);
        if (!Game.Current.Timers.Contains(OnCheckUnusedEvent))
            Game.Current.Timers.Add(CheckInterval, 0, OnCheckUnusedEvent);
    }

    /// <summary>Unloads all unused bundles at the next check.</summary>
    public static void CheckAllUnused()
    {
        foreach (var bundle in CurrentState.Loaded.Values.Where(CanUnload))
            CheckAssetBundleInfo(bundle.abName);
    }

    /// <summary>Keeps the bundle loaded until <see cref="ResetAll"/>.</summary>
    public static void AddDontUnloadBundleName(string bundleName) => CurrentState.PinnedBundles.Add(bundleName);

    /// <summary>Unloads all bundles and drops the catalogue. The next access reads it from the current asset lists.</summary>
    public static void ResetAll()
    {
        foreach (var bundle in CurrentState.Loaded.Values)
            bundle.CancelAsyncAndLoadAB();
        AssetBundle.CloseAll();
        CurrentState.Loaded.Clear();
        CurrentState.Catalogue = null;
    }

    public static void LogAllLoadAB()
    {
        foreach (var name in CurrentState.Loaded.Keys)
            Log.Info($"{name} 加载中");
        Log.Info($"总个数 {CurrentState.Loaded.Count}");
    }

    private static void OnCheckUnusedEvent()
    {
        while (CurrentState.UnloadCandidates.TryDequeue(out var name))
        {
            if (!CurrentState.Loaded.TryGetValue(name, out var bundle) || !CanUnload(bundle))
                continue;
            CurrentState.Loaded.Remove(name);
            bundle.Dispose();
            foreach (var needed in bundle.Dependencies)
                CheckAssetBundleInfo(needed.abName);
            Log.Info($"check \"{name}\" is unused , and remove it");
        }
        Game.Current.Timers.Remove(OnCheckUnusedEvent);
    }

    /// <summary>
    /// Returns whether a loaded bundle can be unloaded: it is unused, and no other loaded bundle depends on it. Two bundles that depend on
    /// each other can be unloaded if both are unused.
    /// </summary>
    private static bool CanUnload(AssetBundleInfo bundle) =>
        IsUnused(bundle)
        && CurrentState.Loaded.Values
            .Where(other => other.Dependencies.Contains(bundle))
            .All(other => bundle.Dependencies.Contains(other) && IsUnused(other));

    private static bool IsUnused(AssetBundleInfo bundle) => bundle.IsUnused() && !CurrentState.PinnedBundles.Contains(bundle.abName);
}
