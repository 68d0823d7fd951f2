using Engine;

namespace GameHost;

/// <summary>
/// An effect that follows a soldier over the ground without changing its height, for example the whirlwind below a lifted soldier.
/// </summary>
public sealed class EnvironmentEffects : PooledVisualEffect
{
    private SceneObject? followObject;

    public void PlayEffect(string name, float dealy, SceneObject? nFollowObject, SceneObject? parent)
    {
        (nameStr, followObject) = (name, nFollowObject);
        SetParentExt(parent);
        RePlayEffect(dealy);
    }

    public void PlayEffect() => Show();

    public void RePlayEffect(float nNewDelayTime)
    {
        delayTime = nNewDelayTime;
        Show();
    }

    /// <summary>Ends the effect and returns it to its pool.</summary>
    public void StopEffect()
    {
        StopPlayback();
        nParticleSystem?.Rewind();
        Pools.ReturnBattleObjectToPool(nameStr, Owner);
    }

    public void SetFollowObject(SceneObject? nFollowObject) => followObject = nFollowObject;

    public void SetParentExt(SceneObject? node)
    {
        Owner.SetParent(node, keepWorld: true);
        Owner.LocalPosition = default;
    }

    protected override void OnLateFrame()
    {
        if (followObject.Exists())
            Owner.Position = followObject.Position with { Y = Owner.Position.Y };
    }
}
