namespace ResManager;

public static partial class AssetBundleManager
{
    /// <summary>
    /// Loads resources in the background and then calls <paramref name="doneCall"/>. With <paramref name="bAllInAB"/> all assets of their
    /// bundles are loaded, and with <paramref name="isCache"/> the bundles stay loaded.
    /// </summary>
    public static void Preload(IEnumerable<string> fullNames, bool bAllInAB, string taskName, Action? doneCall, bool isCache)
    {
        var requestList = new List<AssetBundleInfo>();
        foreach (var name in fullNames)
        {
            if (Catalogue.File(name) is not { } file || LoadAssetBundleInfo(file.assetBundleName, preload: true) is not { } bundle)
                continue;
            if (bAllInAB)
                bundle.PreloadAll();
            else
                bundle.Preload(file.path);
            bundle.Retain();
            requestList.Add(bundle);
        }
        // Count calls IsPreloadDone on every bundle, which starts the loading of its assets.
        // TrueForAll would stop at the first that is not done.
        CurrentState.Tasks.Add(new LoadAsyncTask(taskName, () => requestList.Count(b => b.IsPreloadDone()) == requestList.Count, doneCall)
        {
            Release = isCache ? null : () => requestList.ForEach(b => b.Release()),
        });
    }

    /// <summary>Suppresses the callbacks of the tasks with this name.</summary>
    public static void StopPreloadTaskByName(string taskName) => CurrentState.Tasks.Stop(taskName);
}
