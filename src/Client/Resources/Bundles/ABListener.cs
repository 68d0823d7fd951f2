/*
 * Counts one use of a bundle per AddListener call and gives all of them back when the scene object
 * is destroyed.
 */
using Engine;

namespace ResManager;

/// <summary>Keeps bundles loaded while its scene object exists.</summary>
public sealed class ABListener : Component
{
    private readonly List<AssetBundleInfo> useInfoList = [];

    public void AddListener(AssetBundleInfo bundle)
    {
        bundle.AddUse();
        // A bundle added twice is listed twice, so SubUse later matches AddUse.
        useInfoList.Add(bundle);
    }

    protected override void OnDestroyed()
    {
        foreach (var bundle in useInfoList)
        {
            bundle.SubUse();
            AssetBundleManager.CheckAssetBundleInfo(bundle.abName);
        }
        useInfoList.Clear();
    }
}
