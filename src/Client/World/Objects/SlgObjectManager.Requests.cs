using System.Numerics;
using Engine;

namespace GameHost;

// Objects that scripts request under a key. Each request waits until the centre of the map's view is near its position. Then one object is
// created per frame, starting with the latest request.
public sealed partial class SlgObjectManager
{
    /// <summary>
    /// Minimum number of real seconds between two searches for pending requests whose position has come near the centre of the view.
    /// </summary>
    private const float CheckInterval = 1f;

    /// <summary>All requests for map objects that have not been created yet, by the key of the request.</summary>
    private readonly Dictionary<string, LoadTask> pendingRequests = [];

    /// <summary>
    /// The pending requests near the centre of the view. Their objects are created next, one per frame, starting with the last.
    /// </summary>
    private readonly List<LoadTask> nearbyRequests = [];

    private Vector2 centerVec;
    private bool needsCheck;
    private float lastCheckTime;

    /// <summary>Maximum distance from the centre, along either axis, at which a position counts as near.</summary>
    public static int LOADZONE { get; set; } = 7;

    /// <summary>
    /// Requests an object for the map position (x, y). Once created, it is passed to <paramref name="loadCall"/> with the key; null means
    /// that there is no such template. Ignored while the key is in use.
    /// </summary>
    public void CreateObjectAsync(string prefabPath, string loadKey, float x, float y, Action<SceneObject?, string>? loadCall)
    {
        var task = new LoadTask(prefabPath, loadKey, new Vector2(x, y), loadCall);
        if (pendingRequests.TryAdd(loadKey, task))
            QueueIfNear(task);
    }

    public void RemoveLoadTaskByKey(string loadKey)
    {
        if (pendingRequests.Remove(loadKey, out var task))
            nearbyRequests.Remove(task);
    }

    public void SetCenterVec(float x, float y) => (centerVec, needsCheck) = (new Vector2(x, y), true);

    public void RemoveAllAsync()
    {
        pendingRequests.Clear();
        nearbyRequests.Clear();
    }

    public void RemoveAllData() => RemoveAllAsync();

    protected override void OnFrame()
    {
        if (needsCheck && Time.RealNow - lastCheckTime > CheckInterval)
        {
            (lastCheckTime, needsCheck) = (Time.RealNow, false);
            foreach (var task in pendingRequests.Values)
                QueueIfNear(task);
        }
        if (nearbyRequests is [.., var latest])
            Load(latest);
    }

    private void QueueIfNear(LoadTask task)
    {
        if (task.IsLoading || Vector2.GreaterThanAny(Vector2.Abs(task.Position - centerVec), new Vector2(LOADZONE)))
            return;
        task.IsLoading = true;
        nearbyRequests.Add(task);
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

        public Vector2 Position => position;

        public Action<SceneObject?, string>? Loaded => loaded;

        public bool IsLoading { get; set; }
    }
}
