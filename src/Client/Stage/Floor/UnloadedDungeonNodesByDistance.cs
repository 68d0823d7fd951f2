using System.Numerics;

namespace GameHost;

/// <summary>A node that waits for its object, with the assets that this needs.</summary>
internal readonly record struct LoadCopyItem(int key, Vector3 pos, string[] resPathList)
{
    public static LoadCopyItem Create(int id, BaseDnfRdmNodeCfgCS node)
    {
        string?[] paths = [node.effectPath, node.fogEffect, node.modelPath, node.changeModelPath1, node.changeModelPath2];
        return new LoadCopyItem(id, node.vecPostion, [.. paths.Where(CopyUtil.IsPath).OfType<string>()]);
    }
}

/// <summary>
/// The nodes that wait for their objects, grouped into rings by their distance from the army. The nearest ring is loaded first.
/// </summary>
internal sealed class UnloadedDungeonNodesByDistance
{
    public const float RingWidth = 26f;

    private readonly List<LoadCopyItem> waitLoadList = [];
    private readonly Queue<List<LoadCopyItem>> rings = [];

    public void Add(LoadCopyItem item) => waitLoadList.Add(item);

    public void Clear()
    {
        waitLoadList.Clear();
        rings.Clear();
    }

    /// <summary>
    /// Removes and returns the nodes of the nearest ring around the army, whose objects are to be loaded next. The list may be empty; null
    /// when no ring is left. If nodes were added since the last call, all rings are first rebuilt around <paramref name="centre"/>.
    /// </summary>
    public List<LoadCopyItem>? NextRing(Vector3 centre)
    {
        if (waitLoadList.Count > 0)
            AllotCreatePriority(centre);
        return rings.TryDequeue(out var ring) ? ring : null;
    }

    private void AllotCreatePriority(Vector3 centre)
    {
        var byRing = waitLoadList.Concat(rings.SelectMany(ring => ring))
            .ToLookup(item => (int)(Vector3.Distance(centre, item.pos) / RingWidth));
        Clear();
        foreach (var ring in Enumerable.Range(0, byRing.Max(found => found.Key) + 1))
            rings.Enqueue([.. byRing[ring]]);
    }
}
