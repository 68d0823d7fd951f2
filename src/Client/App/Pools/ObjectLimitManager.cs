using Engine;

namespace GameHost;

/// <summary>Named lists of models that the player browses one by one; see <see cref="LimitObjectList"/>.</summary>
public sealed class ObjectLimitManager : Manager
{
    /// <summary>Delay, in seconds, after which <see cref="DestoryObject"/> destroys an instance.</summary>
    private const float DestroyDelay = 0.5f;

    private readonly Dictionary<string, LimitObjectList> limitPools = [];

    private SceneObject ParkedRoot => field ??= new SceneObject("LimitObjectList", Owner);

    private SceneObject RecycledRoot => field ??= new SceneObject("RecycleObjectList", Owner);

    /// <summary>
    /// Creates a list of templates, with <paramref name="deepLength"/> neighbours kept on each side of the current one. If the initial
    /// index is 0, nothing is loaded yet.
    /// </summary>
    public void GenerateLimitObjList(string name, IReadOnlyList<string> prefStrList, int initIndex, int deepLength)
    {
        if (prefStrList.Count > 1 && initIndex >= prefStrList.Count - 1)
        {
            Log.Error("有限对象池初始化失败：错误的预制体名字个数。Limit obj list generated failed: Wrong prefeb string list.");
            return;
        }
        var list = new LimitObjectList([.. prefStrList], deepLength, ParkedRoot, RecycledRoot);
        if (!limitPools.TryAdd(name, list))
            Log.Error($"Limit list already exists, name:{name}");
        else if (initIndex > 0)
            list.JumpTo(initIndex);
    }

    /// <summary>Moves to an index that is not next to the current index.</summary>
    public void InitLimitList(string name, int initIndex) => limitPools.GetValueOrDefault(name)?.JumpTo(initIndex);

    public void UpdateLimitPrefList(string poolName, IReadOnlyList<string> strPref) =>
        limitPools.GetValueOrDefault(poolName)?.Replace([.. strPref]);

    /// <summary>Sets the number of steps after which the window follows the player. Returns false if there is no such list.</summary>
    public bool SetLimitThreshold(string name, int appendThreshold)
    {
        if (FindList(name) is not { } list)
            return false;
        list.AppendThreshold = appendThreshold;
        return true;
    }

    /// <summary>The instance at the current index, active.</summary>
    public SceneObject? CurObjectFromLimit(string name) => FindList(name)?.ShowCurrent();

    /// <summary>Puts the current instance aside, and returns the next one.</summary>
    public SceneObject? NextObjectFromLimit(string name) => Step(name, 1, "获取下一对象越界");

    public SceneObject? LastObjectFromLimit(string name) => Step(name, -1, "获取上一对象越界");

    /// <summary>Puts an instance aside until the player returns to it. The name is ignored.</summary>
    public void ReleaseObject(string name, SceneObject? instance) => LimitObjectList.Park(instance, ParkedRoot);

    /// <summary>Removes the instance at an index, and destroys it shortly afterwards.</summary>
    public void DestoryObject(string name, int index)
    {
        if (limitPools.GetValueOrDefault(name)?.Remove(index) is { } instance)
            Schedule(() => Game.Current.Objects.Destroy(instance), DestroyDelay);
    }

    /// <summary>Destroys the instances of all lists. The lists themselves are kept.</summary>
    public void DestoryAll()
    {
        foreach (var list in limitPools.Values)
            list.DestroyAll();
    }

    private SceneObject? Step(string name, int direction, string outOfRange)
    {
        if (FindList(name) is not { } list)
            return null;
        var next = list.CurIndex + direction;
        if (next >= 0 && next < list.Count)
            return list.Step(direction);
        Log.Error($"{outOfRange}。Limit list out of range, name:{name},curIndex:{list.CurIndex}");
        return null;
    }

    private LimitObjectList? FindList(string name)
    {
        var list = limitPools.GetValueOrDefault(name);
        if (list is null)
            Log.Error($"无法获取优先队列。Limit list 404, name:{name}");
        return list;
    }
}
