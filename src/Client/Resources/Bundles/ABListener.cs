using Engine;

namespace ResManager;

/// <summary>Keeps bundles loaded as long as its scene object lives.</summary>
public sealed class ABListener : Component
{
    private readonly List<AssetBundleInfo> m_useInfoList = [];

    public void AddListener(AssetBundleInfo bundle)
    {
        bundle.AddUse();
        m_useInfoList.Add(bundle);
    }

    protected override void OnDestroyed()
    {
        foreach (var bundle in m_useInfoList)
        {
            bundle.SubUse();
            AssetBundleManager.CheckAssetBundleInfo(bundle.abName);
        }
        m_useInfoList.Clear();
    }
}
