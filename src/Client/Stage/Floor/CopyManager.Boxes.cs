using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Shows the contents of an opened box, then removes the box.</summary>
public sealed partial class CopyManager
{
    /// <summary>Value of a node's "rewardEffect" that makes the node an ordinary box. Large boxes have other values.</summary>
    private const string OrdinaryBox = "1";

    private const string BoxEffect = "animation/copy/BoxOpenEffect";
    private const string LargeBoxEffect = "animation/copy/FX_BossBox";

    /// <summary>Number of decorative items that fly out of a large box in addition to its rewards.</summary>
    private const int LargeBoxFillerCount = 25;

    /// <summary>
    /// Seconds until a large box opens, and again until its items appear. LargeBoxSeconds is the time until the box is removed.
    /// </summary>
    private const float LargeBoxOpenDelay = 0.5f, LargeBoxSeconds = 6f;

    /// <param name="gotNodeIdList">The nodes that were collected. Only the first is shown opening.</param>
    /// <param name="outfitIdList">The items that they contained.</param>
    /// <param name="nAutoPick">1 if they were collected without a visit.</param>
    public void PlayOpenBoxEffect(List<int> gotNodeIdList, List<int> outfitIdList, int nAutoPick)
    {
        var (first, delay) = (gotNodeIdList.FirstOrDefault(), 0f);
        if (GetCopyItemObj(first) is { } box)
        {
            var models = outfitIdList.Select(id => configManager.getBaseDataConfigByDefId(id)?.modelPath).Where(CopyUtil.IsPath);
            delay = Open(box, FindNodeConfig(first), [.. models.OfType<string>()]);
            if (nAutoPick == 1)
                Owner.SpawnAt(box.Position, BoxEffect)?.Get<CopyBoxOpenManager>()?.ShowAutoPickEffect(gotNodeIdList);
        }
        foreach (var id in gotNodeIdList)
        {
            if (FindNodeConfig(id)?.nodeParams?.Split(',') is [_, _, "1" or "2", ..])
                MapManager.PlayArmyEffect(DungeonArmyChildNames.Reward);
            StartRoutine(DelayHideObj(delay, id));
        }
    }

    private static IEnumerator PlayeBossBoxOpenAction(float delay, SceneObject box, SceneObject effect, List<string> modelList)
    {
        yield return Wait.Seconds(delay);
        if (!effect.Exists())
            yield break;
        effect.Active = true;
        box.Get<Animator>()?.Play("Open");
        yield return Wait.Seconds(delay);
        effect.Get<CopyBossBoxOpenManager>()?.ShowEffect(modelList);
    }

    /// <summary>Returns the number of seconds for which the box must stay.</summary>
    private float Open(SceneObject box, BaseDnfRdmNodeCfgCS? node, List<string> models)
    {
        if (node?.rewardEffect == OrdinaryBox && models.Count > 0)
            Owner.SpawnAt(box.Position, BoxEffect)?.Get<CopyBoxOpenManager>()?.ShowEffect(models);
        if (CopyUtil.LargeBoxModelPrefixOf(node) is not { } filler || box.SpawnAt(box.Position, LargeBoxEffect) is not { } effect)
            return 0f;
        models.AddRange(Enumerable.Range(0, LargeBoxFillerCount)
            .Select(_ => $"Model/CopyItem/{filler}{RandomSource.Cosmetic.Range(1, 4)}"));
        effect.Active = false;
        StartRoutine(PlayeBossBoxOpenAction(LargeBoxOpenDelay, box, effect, models));
        return LargeBoxSeconds;
    }

    private IEnumerator DelayHideObj(float delay, int baseDnfRdmId)
    {
        RevomeItemEffect(baseDnfRdmId);
        yield return delay > 0f ? Wait.Seconds(delay) : Wait.NextFrame;
        copyDataManager.RemoveDontUpdateNodeId(baseDnfRdmId);
        UpdateCopyItem(baseDnfRdmId, false);
    }
}
