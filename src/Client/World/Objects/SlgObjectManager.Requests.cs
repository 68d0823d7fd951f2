using System.Numerics;
using Engine;

namespace GameHost;

// Objects that the scripts ask for under a key. Each waits until the middle of the map has come near its place; then they are made
// one in each frame, the latest first.
public sealed partial class SlgObjectManager
{
    /// <summary>Real seconds from one look at the waiting requests to the next, at least.</summary>
    private const float CheckInterval = 1f;

    /// <summary>Every request that is not yet served, near or far.</summary>
    private readonly Dictionary<string, LoadTask> loadByPosDic = [];

    /// <summary>The near ones; the last is served first.</summary>
    private readonly List<LoadTask> loadList = [];

    private Vector2 centerVec;
    private bool waitsForCheck;
    private float lastCheckTime;

    /// <summary>How far from the middle, along either axis, a place counts as near.</summary>
    public static int LOADZONE { get; set; } = 7;

    /// <summary>
    /// Calls <paramref name="loadCall"/> with the new object, or null if there is no such template, and the key. Ignored while the key
    /// is in use.
    /// </summary>
    public void CreateObjectAsync(string prefabPath, string loadKey, float x, float y, Action<SceneObject?, string>? loadCall)
    {
        var task = new LoadTask(prefabPath, loadKey, new Vector2(x, y), loadCall);
        if (loadByPosDic.TryAdd(loadKey, task))
            QueueIfNear(task);
    }

    public void RemoveLoadTaskByKey(string loadKey)
    {
        if (loadByPosDic.Remove(loadKey, out var task))
            loadList.Remove(task);
    }

    public void SetCenterVec(float x, float y) => (centerVec, waitsForCheck) = (new Vector2(x, y), true);

    public void RemoveAllAsync()
    {
        loadByPosDic.Clear();
        loadList.Clear();
    }

    public void RemoveAllData() => RemoveAllAsync();

    protected override void OnFrame()
    {
        if (waitsForCheck && Time.RealNow - lastCheckTime > CheckInterval)
        {
            (lastCheckTime, waitsForCheck) = (Time.RealNow, false);
            foreach (var task in loadByPosDic.Values)
                QueueIfNear(task);
        }
        if (loadList is [.., var latest])
            Load(latest);
    }

    private void QueueIfNear(LoadTask task)
    {
        if (task.IsLoading || Vector2.GreaterThanAny(Vector2.Abs(task.Place - centerVec), new Vector2(LOADZONE)))
            return;
        task.IsLoading = true;
        loadList.Add(task);
    }

    private void Load(LoadTask task)
    {
        RemoveLoadTaskByKey(task.Key);
        var created = CreateObject(task.PrefabPath);
        task.Loaded?.Invoke(created, task.Key);
    }

    private sealed class LoadTask(string prefabPath, string key, Vector2 position, Action<SceneObject?, string>? loaded)
    {
        public string PrefabPath => prefabPath;

        public string Key => key;

        public Vector2 Place => position;

        public Action<SceneObject?, string>? Loaded => loaded;

        public bool IsLoading { get; set; }
    }
}
