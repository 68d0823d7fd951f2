using Engine;

namespace ResManager;

public static partial class AssetBundleManager
{
    private const float PreloadInterval = 0.1f;

    /// <summary>Loads resources in the background, with <paramref name="bAllInAB"/> everything in their bundles, and then calls <paramref name="doneCall"/>.</summary>
    public static void Preload(IEnumerable<string> fullNames, bool bAllInAB, string taskName, Action? doneCall, bool isCache)
    {
        var task = new LoadAsyncTask(taskName, doneCall, isCache);
        foreach (var name in fullNames)
        {
            if (Catalogue.File(name) is not { } file || LoadAssetBundleInfo(file.assetBundleName, preload: true) is not { } bundle)
                continue;
            if (bAllInAB)
                bundle.PreloadAll();
            else
                bundle.Preload(file.path);
            bundle.Retain();
            task.requestList.Add(bundle);
        }
        Now.Tasks.Add(task);
        if (!Game.Current.Timers.Contains(UpdatePreload))
            Game.Current.Timers.Add(PreloadInterval, 0, UpdatePreload);
    }

    /// <summary>Nobody will hear of the end of the tasks of this name; what they load is loaded all the same.</summary>
    public static void StopPreloadTaskByName(string taskName)
    {
        foreach (var task in Now.Tasks.Where(t => t.name == taskName))
            task.isStop = true;
    }

    private static void UpdatePreload()
    {
        foreach (var task in Now.Tasks.AsEnumerable().Reverse().Where(t => t.IsDone).ToArray())
        {
            Now.Tasks.Remove(task);
            task.Finish();
        }
        if (Now.Tasks.Count == 0)
            Game.Current.Timers.Remove(UpdatePreload);
    }
}
