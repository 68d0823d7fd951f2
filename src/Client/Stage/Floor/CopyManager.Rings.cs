using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Makes the objects of the nodes, one in a frame. Only the nearest ring is made behind the loading screen.</summary>
public sealed partial class CopyManager
{
    /// <summary>Seconds between two looks for nodes that have come later.</summary>
    private const float PollSeconds = 0.3f;

    /// <summary>Seconds after which a great box appears that a duty has brought.</summary>
    private const float HoardDelay = 1f;

    private readonly NearestFirstLoader loader = new();

    private void InitLoadData()
    {
        loader.Clear();
        var later = new List<int>();
        foreach (var (id, state) in copyDataManager.GetCopyItemDic())
        {
            if (state.baseDnfRdmNodeCfg.hideToAcceptDuty == 1 && CopyUtil.HoardOf(state.baseDnfRdmNodeCfg) is not null)
                later.Add(id);
            else
                UpdateCopyItem(id, false);
        }
        StartRoutine(RefreshCopyItem(later));
    }

    private IEnumerator RefreshCopyItem(List<int> nodes)
    {
        yield return Wait.Seconds(HoardDelay);
        nodes.ForEach(id => UpdateCopyItem(id, false));
    }

    private void LoadNearestRing()
    {
        if (loader.NextRing(MapManager.GetRolePosition()) is { } nearest)
            PreloadItemList(nearest, () => SetLoadingStep(Robots));
        else
            SetLoadingStep(Robots);
    }

    private IEnumerator DealNextLoadList()
    {
        List<LoadCopyItem>? ring;
        while ((ring = loader.NextRing(MapManager.GetRolePosition())) is null)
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
            TryCreate(item.key);
        }
        doneCall();
    }

    /// <summary>A node that fails is logged and keeps no other from being made.</summary>
    private void TryCreate(int node)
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
            Log.Failure($"Making node {node}", exception);
        }
    }
}
