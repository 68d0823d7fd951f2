using Engine;

namespace GameHost;

/// <summary>Members that only scripts use.</summary>
public sealed partial class CopyMapManager
{
    public SceneObject? BoxEffect;

    /// <summary>Whether the army is on its way to a node.</summary>
    public bool bEnterFlag => selectObject.Count > 0;

    /// <summary>Whether the progress ring around a gift is shown.</summary>
    public bool bEnterAni => clickRing.IsPlaying;
}
