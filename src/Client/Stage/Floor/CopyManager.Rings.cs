using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Creates the objects of the nodes, one per frame. Only the nearest ring is loaded behind the loading screen.</summary>
public sealed partial class CopyManager
{
    /// <summary>Seconds between two checks whether more nodes are waiting for their objects to be created.</summary>
    private const float PollSeconds = 0.3f;

    /// <summary>
    /// Large boxes that can be hidden by a duty, which is a task of the player,
    /// are shown this many seconds after the other nodes of a floor.
    /// </summary>
    private const float LargeBoxRevealDelay = 1f;

    private readonly UnloadedDungeonNodesByDistance unloadedNodes = new();

    private void InitLoadData()
    {
        unloadedNodes.Clear();
        var later = new List<int>();
        foreach (var (id, state) in copyDataManager.GetCopyItemDic())
        {
            if (state.baseDnfRdmNodeCfg.hideToAcceptDuty == 1 && CopyUtil.LargeBoxModelPrefixOf(state.baseDnfRdmNodeCfg) is not null)
                later.Add(id);
            else
                UpdateCopyItem(id, false);
        }
        StartRoutine(RefreshCopyItem(later));
    }

    private IEnumerator RefreshCopyItem(List<int> nodes)
    {
        yield return Wait.Seconds(LargeBoxRevealDelay);
        nodes.ForEach(id => UpdateCopyItem(id, false));
    }

    private void LoadNearestRing()
    {
        if (unloadedNodes.NextRing(MapManager.GetRolePosition()) is { } nearest)
            PreloadItemList(nearest, () => SetLoadingStep(Robots));
        else
            SetLoadingStep(Robots);
    }

    private IEnumerator DealNextLoadList()
    {
        List<LoadCopyItem>? ring;
        while ((ring = unloadedNodes.NextRing(MapManager.GetRolePosition())) is null)
            yield return Yielders.GetWaitForSeconds(PollSeconds);
        PreloadItemList(ring, () => StartRoutine(DealNextLoadList()));
    }

    private void PreloadItemList(List<LoadCopyItem> ring, Action doneCall) => Preload(
        "preload_item", [.. ring.SelectMany(item => item.resPathList).Distinct()], () => StartRoutine(CreateItemListAsync(ring, doneCall)));

    private IEnumerator CreateItemListAsync(List<LoadCopyItem> ring, Action doneCall)
    {
        if (ring.Count == 0)
            yield return Wait.EndOfFrame;
        foreach (var item in ring)
        {
            yield return Wait.EndOfFrame;
            TryUpdateObject(item.key);
        }
        doneCall();
    }

    /// <summary>
    /// Creates or updates the object of a node, or removes it if the node must not be on the map. An exception is logged, so that the other
    /// nodes are still processed.
    /// </summary>
    private void TryUpdateObject(int node)
    {
        try
        {
            if (copyDataManager.CheckIsRemoveItem(node))
                RemoveItemObject(node);
            else
                CreateOrUpdateItem(node);
        }
        catch (Exception exception)
        {
            Log.Failure($"Creating or removing the object of node {node}", exception);
        }
    }
}
