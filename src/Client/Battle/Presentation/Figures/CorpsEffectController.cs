using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Part of an effect's template, for effects that a model's clip starts outside of battles. Defines at which bone the effect appears, and
/// for how long.
/// </summary>
public sealed class CorpsEffectController : Component
{
    public string mBoneStr = "";

    /// <summary>Duration in seconds; 0 keeps the effect until all effects of the model are removed.</summary>
    public float mDestoryTime;

    /// <summary>
    /// With <paramref name="isBind"/> the effect follows its bone. If the model lacks this bone, the effect stays where it is.
    /// </summary>
    public void PlayEffect(SceneObject parent, Dictionary<string, SceneObject> bones, bool isBind, bool isInheritRoration)
    {
        if (bones.TryGetValue(mBoneStr, out var bone))
        {
            Owner.SetParent(isBind ? bone : null, keepWorld: true);
            Owner.LocalPosition = isBind ? Vector3.Zero : bone.Position;
        }
        if (isInheritRoration)
            Owner.EulerAngles += parent.EulerAngles;
        if (mDestoryTime > 0f)
            Schedule(DestroySelf, mDestoryTime);
    }

    public void DestroySelf() => Game.Current.Objects.Destroy(Owner);
}
