namespace ResManager;

/// <summary>A group of resources that is loaded in the background.</summary>
/// <param name="name">Given by the caller; several tasks may share it.</param>
/// <param name="doneCall">Called once, when everything is there.</param>
/// <param name="isCache">The bundles stay loaded afterwards.</param>
internal sealed class LoadAsyncTask(string name, Action? doneCall, bool isCache)
{
    public string name { get; } = name;

    /// <summary>Nobody waits for the end any more.</summary>
    public bool isStop { get; set; }

    /// <summary>The bundle of each resource; one may be there several times.</summary>
    public List<AssetBundleInfo> requestList { get; } = [];

    public bool IsDone => requestList.TrueForAll(b => b.IsPreloadDone());

    public void Finish()
    {
        if (!isCache)
            requestList.ForEach(b => b.Release());
        if (!isStop)
            doneCall?.Invoke();
    }
}
