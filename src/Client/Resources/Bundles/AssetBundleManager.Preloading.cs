namespace ResManager;

public static partial class AssetBundleManager
{
    /// <summary>
    /// Loads resources in the background, with <paramref name="bAllInAB"/> everything in their bundles, and then calls
    /// <paramref name="doneCall"/>. With <paramref name="isCache"/> the bundles stay loaded.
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
        // All are asked each time: a bundle begins with its assets only then, and would otherwise wait for those before it.
        CurrentState.Tasks.Add(new LoadAsyncTask(taskName, () => requestList.Count(b => b.IsPreloadDone()) == requestList.Count, doneCall)
        {
            Release = isCache ? null : () => requestList.ForEach(b => b.Release()),
        });
    }

    /// <summary>The end of the tasks of this name is no longer told.</summary>
    public static void StopPreloadTaskByName(string taskName) => CurrentState.Tasks.Stop(taskName);
}
