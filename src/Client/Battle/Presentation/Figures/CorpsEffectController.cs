using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// On the template of an effect that a model's clip calls up outside the battle: says at which bone it appears, and for how long.
/// </summary>
public sealed class CorpsEffectController : Component
{
    public string mBoneStr = "";

    /// <summary>Seconds; without any it lives until the model's effects are cleared.</summary>
    public float mDestoryTime;

    /// <summary>With <paramref name="isBind"/> it follows its bone; where the model has no such bone it stays where it is.</summary>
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
