using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// A window over a list of templates that the player browses one by one: the one shown and some neighbours on each side
/// are made ahead of time, those far away are destroyed.
/// </summary>
internal sealed class LimitObjectList(IReadOnlyList<string> names, int deepLength, SceneObject parkedRoot, SceneObject recycledRoot)
{
    /// <summary>Each time an instance is put aside it moves by this.</summary>
    private static readonly Vector3 ParkingShift = new(0f, -100f, 0f);

    /// <summary>Neighbours kept on each side.</summary>
    private readonly int neighbourCount = deepLength;

    private readonly Dictionary<int, SceneObject> generatePool = [];
    private readonly List<SceneObject> disposeList = [];
    private IReadOnlyList<string> listPrefebName = names;

    /// <summary>The position around which the window stands.</summary>
    private int initIndex;

    /// <summary>How far the player may go from there before the window follows.</summary>
    public int AppendThreshold { get; set; } = deepLength;

    public int CurIndex { get; private set; }

    public int Count => listPrefebName.Count;

    /// <summary>Gives the instance at the current position, active. Null when its template cannot be loaded.</summary>
    public SceneObject? ShowCurrent()
    {
        EnsureInstance(CurIndex);
        var shown = InstanceAt(CurIndex);
        if (shown is not null)
            shown.Active = true;
        return shown;
    }

    /// <summary>Goes one position on (1) or back (−1), where there must be one, and shows the instance there.</summary>
    public SceneObject? Step(int direction)
    {
        HideInstance(InstanceAt(CurIndex));
        CurIndex += direction;
        var shown = ShowCurrent();
        if (Math.Abs(CurIndex - initIndex) >= AppendThreshold && CurIndex > 0 && CurIndex < Count - 1)
            BuildAround(CurIndex);
        return shown;
    }

    /// <summary>Goes to a position far off; nothing is shown yet.</summary>
    public void JumpTo(int index)
    {
        index = Math.Clamp(index, 0, Math.Max(0, Count - 1));
        BuildAround(index);
        HideInstance(InstanceAt(CurIndex));
        CurIndex = index;
    }

    /// <summary>Takes other names, unless they are the same and no instance was lost.</summary>
    public void Replace(IReadOnlyList<string> newNames)
    {
        if (newNames.SequenceEqual(listPrefebName) && generatePool.Values.All(held => held.Exists()))
            return;
        RecycleAll();
        listPrefebName = newNames;
        JumpTo(CurIndex);
    }

    /// <summary>Gives the instance at a position away.</summary>
    public SceneObject? Remove(int index)
    {
        var held = InstanceAt(index);
        generatePool.Remove(index);
        return held;
    }

    public static void Park(SceneObject? instance, SceneObject parkedRoot)
    {
        if (!instance.Exists())
            return;
        instance.Active = false;
        instance.Position += ParkingShift;
        instance.Parent = parkedRoot;
    }

    /// <summary>Destroys all instances; the window keeps its names and its position.</summary>
    public void DestroyAll()
    {
        RecycleAll();
        DestroyRecycled();
    }

    private void HideInstance(SceneObject? instance) => Park(instance, parkedRoot);

    private SceneObject? InstanceAt(int index) => generatePool.GetValueOrDefault(index) is { IsDestroyed: false } held ? held : null;

    private void EnsureInstance(int index)
    {
        if (InstanceAt(index) is not null || index >= Count || ResourceLoad.LoadPrefab(listPrefebName[index]) is not { } created)
            return;
        generatePool[index] = created;
        HideInstance(created);
    }

    private void BuildAround(int index)
    {
        var first = Math.Max(0, index - neighbourCount);
        var last = Math.Min(Count - 1, index + neighbourCount);
        foreach (var far in generatePool.Keys.Where(i => i < first || i > last).ToArray())
            Recycle(far);
        for (var i = first; i <= last; i++)
            EnsureInstance(i);
        initIndex = index;
    }

    private void RecycleAll()
    {
        foreach (var index in generatePool.Keys.ToArray())
            Recycle(index);
    }

    /// <summary>Puts an instance to those that will be destroyed. They go in groups, not one with every step of the player.</summary>
    private void Recycle(int index)
    {
        if (Remove(index) is not { } instance)
            return;
        instance.Active = false;
        instance.Parent = recycledRoot;
        disposeList.Add(instance);
        if (disposeList.Count >= 2)
            DestroyRecycled();
    }

    private void DestroyRecycled()
    {
        foreach (var instance in disposeList)
            Game.Current.Objects.Destroy(instance);
        disposeList.Clear();
    }
}
