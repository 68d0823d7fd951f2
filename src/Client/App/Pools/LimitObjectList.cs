using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// A sliding window over a list of templates that the player browses one by one. The current instance and some neighbours on each side are
/// created in advance; those further away are destroyed.
/// </summary>
internal sealed class LimitObjectList(IReadOnlyList<string> names, int deepLength, SceneObject parkedRoot, SceneObject recycledRoot)
{
    /// <summary>Offset by which an instance is moved, far below the scene, when it is hidden.</summary>
    private static readonly Vector3 ParkingOffset = new(0f, -100f, 0f);

    /// <summary>Number of instances that are kept before the current one, and as many after it.</summary>
    private readonly int neighbourCount = deepLength;

    private readonly Dictionary<int, SceneObject> generatePool = [];
    private readonly List<SceneObject> disposeList = [];
    private IReadOnlyList<string> listPrefebName = names;

    /// <summary>The index that the window is centred on.</summary>
    private int initIndex;

    /// <summary>
    /// Distance, in list indices, that the player can browse from the centre of the window before the window is built again around the
    /// current index.
    /// </summary>
    public int AppendThreshold { get; set; } = deepLength;

    public int CurIndex { get; private set; }

    public int Count => listPrefebName.Count;

    /// <summary>
    /// Activates the instance at the current index, creating it if necessary, and returns it. Null if its template cannot be loaded.
    /// </summary>
    public SceneObject? ShowCurrent()
    {
        EnsureInstance(CurIndex);
        var shown = InstanceAt(CurIndex);
        if (shown is not null)
            shown.Active = true;
        return shown;
    }

    /// <summary>Moves one index forward (1) or back (−1), which must be in the list, and shows the instance there.</summary>
    public SceneObject? Step(int direction)
    {
        HideInstance(InstanceAt(CurIndex));
        CurIndex += direction;
        var shown = ShowCurrent();
        if (Math.Abs(CurIndex - initIndex) >= AppendThreshold && CurIndex > 0 && CurIndex < Count - 1)
            BuildAround(CurIndex);
        return shown;
    }

    /// <summary>Moves to a distant index, without showing the instance there.</summary>
    public void JumpTo(int index)
    {
        index = Math.Clamp(index, 0, Math.Max(0, Count - 1));
        BuildAround(index);
        HideInstance(InstanceAt(CurIndex));
        CurIndex = index;
    }

    /// <summary>
    /// Replaces the list of template names, and creates the instances again.
    /// Does nothing if the names are the same and all instances still exist.
    /// </summary>
    public void Replace(IReadOnlyList<string> newNames)
    {
        if (newNames.SequenceEqual(listPrefebName) && generatePool.Values.All(held => held.Exists()))
            return;
        RecycleAll();
        listPrefebName = newNames;
        JumpTo(CurIndex);
    }

    /// <summary>Removes the instance at an index from the window, and returns it.</summary>
    public SceneObject? Remove(int index)
    {
        var held = InstanceAt(index);
        generatePool.Remove(index);
        return held;
    }

    /// <summary>
    /// Hides an instance for later use: deactivates it, moves it out of view, and makes it a child of <paramref name="parkedRoot"/>.
    /// </summary>
    public static void Park(SceneObject? instance, SceneObject parkedRoot)
    {
        if (!instance.Exists())
            return;
        instance.Active = false;
        instance.Position += ParkingOffset;
        instance.Parent = parkedRoot;
    }

    /// <summary>Destroys all instances, but keeps the template names and the current index, from which they can be created again.</summary>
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

    /// <summary>
    /// Removes the instance at an index from the list and marks it for destruction. Marked instances are destroyed in groups, because
    /// destroying one at every step would slow down browsing.
    /// </summary>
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
