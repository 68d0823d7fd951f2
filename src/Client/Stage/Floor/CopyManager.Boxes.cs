using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Shows what comes out of a box, and takes the box away after that.</summary>
public sealed partial class CopyManager
{
    /// <summary>The "rewardEffect" of an ordinary box.</summary>
    private const string OrdinaryBox = "1";

    private const string BoxEffect = "animation/copy/BoxOpenEffect";
    private const string HoardEffect = "animation/copy/FX_BossBox";

    /// <summary>How many things a great box throws out beside its rewards.</summary>
    private const int HoardFillers = 25;

    /// <summary>Seconds until a great box opens, the same again until its things fly; and seconds until it is gone.</summary>
    private const float HoardOpenDelay = 0.5f, HoardSeconds = 6f;

    /// <param name="gotNodeIdList">The nodes that were taken; the first is seen to open.</param>
    /// <param name="outfitIdList">The items that came out.</param>
    /// <param name="nAutoPick">1 when the nodes were collected without a visit.</param>
    public void PlayOpenBoxEffect(List<int> gotNodeIdList, List<int> outfitIdList, int nAutoPick)
    {
        var (first, delay) = (gotNodeIdList.FirstOrDefault(), 0f);
        if (GetCopyItemObj(first) is { } box)
        {
            var models = outfitIdList.Select(id => configManager.getBaseDataConfigByDefId(id)?.modelPath).Where(CopyUtil.IsPath);
            delay = Open(box, NodeOf(first), [.. models.OfType<string>()]);
            if (nAutoPick == 1)
                Owner.SpawnAt(box.Position, BoxEffect)?.Get<CopyBoxOpenManager>()?.ShowAutoPickEffect(gotNodeIdList);
        }
        foreach (var id in gotNodeIdList)
        {
            if (NodeOf(id)?.nodeParams?.Split(',') is [_, _, "1" or "2", ..])
                MapManager.PlayArmyEffect(ArmyModelParts.Reward);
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

    /// <summary>Gives the seconds for which the box must stay.</summary>
    private float Open(SceneObject box, BaseDnfRdmNodeCfgCS? node, List<string> models)
    {
        if (node?.rewardEffect == OrdinaryBox && models.Count > 0)
            Owner.SpawnAt(box.Position, BoxEffect)?.Get<CopyBoxOpenManager>()?.ShowEffect(models);
        if (CopyUtil.HoardOf(node) is not { } filler || box.SpawnAt(box.Position, HoardEffect) is not { } effect)
            return 0f;
        models.AddRange(Enumerable.Range(0, HoardFillers).Select(_ => $"Model/CopyItem/{filler}{RandomSource.Cosmetic.Range(1, 4)}"));
        effect.Active = false;
        StartRoutine(PlayeBossBoxOpenAction(HoardOpenDelay, box, effect, models));
        return HoardSeconds;
    }

    private IEnumerator DelayHideObj(float delay, int baseDnfRdmId)
    {
        RevomeItemEffect(baseDnfRdmId);
        yield return delay > 0f ? Wait.Seconds(delay) : Wait.NextFrame;
        copyDataManager.RemoveDontUpdateNodeId(baseDnfRdmId);
        UpdateCopyItem(baseDnfRdmId, false);
    }
}
