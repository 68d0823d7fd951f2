using Engine;

namespace GameHost;

/// <summary>Windows over long lists of models that the player browses, by name.</summary>
public sealed class ObjectLimitManager : Manager
{
    /// <summary>Seconds after which <see cref="DestoryObject"/> destroys an instance.</summary>
    private const float DestroyDelay = 0.5f;

    private readonly Dictionary<string, LimitObjectList> limitPools = [];

    private SceneObject ParkedRoot => field ??= new SceneObject("LimitObjectList", Owner);

    private SceneObject RecycledRoot => field ??= new SceneObject("RecycleObjectList", Owner);

    /// <summary>
    /// Makes a list over the templates of these names, with <paramref name="deepLength"/> neighbours kept on each side.
    /// Nothing is loaded yet when the start is the first one.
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
            Log.Error($"There is a limit list of this name already, name:{name}");
        else if (initIndex > 0)
            list.JumpTo(initIndex);
    }

    /// <summary>Goes to a position that is no neighbour of the present one.</summary>
    public void InitLimitList(string name, int initIndex) => limitPools.GetValueOrDefault(name)?.JumpTo(initIndex);

    public void UpdateLimitPrefList(string poolName, IReadOnlyList<string> strPref) =>
        limitPools.GetValueOrDefault(poolName)?.Replace([.. strPref]);

    /// <summary>Sets how many steps the player may go before the window follows.</summary>
    public bool SetLimitThreshold(string name, int appendThreshold)
    {
        if (FindList(name) is not { } list)
            return false;
        list.AppendThreshold = appendThreshold;
        return true;
    }

    /// <summary>The instance at the present position, active.</summary>
    public SceneObject? CurObjectFromLimit(string name) => FindList(name)?.ShowCurrent();

    /// <summary>Puts the present instance aside and gives the next one.</summary>
    public SceneObject? NextObjectFromLimit(string name) => Step(name, 1, "获取下一对象越界");

    public SceneObject? LastObjectFromLimit(string name) => Step(name, -1, "获取上一对象越界");

    /// <summary>Puts an instance aside, whatever the name; it is shown again when the player comes back to it.</summary>
    public void ReleaseObject(string name, SceneObject? instance) => LimitObjectList.Park(instance, ParkedRoot);

    /// <summary>Forgets the instance at a position, and destroys it a moment later.</summary>
    public void DestoryObject(string name, int index)
    {
        if (limitPools.GetValueOrDefault(name)?.Remove(index) is { } instance)
            Schedule(() => Game.Current.Objects.Destroy(instance), DestroyDelay);
    }

    /// <summary>Destroys the instances of all lists; the lists stay.</summary>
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
