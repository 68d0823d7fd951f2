using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Makes the objects of the world map and takes them away, and fits them out for the scripts.</summary>
public sealed partial class SlgObjectManager : Manager
{
    private static readonly Vector3 ParkingPosition = new(0f, -1000f, 0f);

    /// <summary>Where released objects wait for their end.</summary>
    public SceneObject? _recycleRoot;

    /// <summary>A new object that the caller owns; null when there is no such template.</summary>
    public SceneObject? CreateObject(string prefabPath) => ResourceLoad.LoadPrefab(prefabPath);

    public void ReleaseObject(SceneObject go)
    {
        go.Active = false;
        go.SetParent(_recycleRoot, keepWorld: true);
        Game.Current.Objects.Destroy(go);
    }

    public void ClearAllChild(SceneObject go)
    {
        for (var i = go.Children.Count - 1; i >= 0; i--)
            ReleaseObject(go.Children[i]);
    }

    /// <summary>Gives an object a box, and has <paramref name="collisionFunc"/> called when the player taps that.</summary>
    public void BindCollision2GO(SceneObject go, Vector3 size, Vector3 center, Action<SlgCollisionBehaviour>? collisionFunc)
    {
        var collision = go.GetOrAdd<SlgCollisionBehaviour>();
        collision.SetCollisionSize(size, center);
        collision.SetClickCall(collisionFunc);
    }

    /// <summary>Lets an object march and attack.</summary>
    public void BindAttackModelScript(SceneObject go)
    {
        go.GetOrAdd<SlgAtkEffectBehaviour>();
        go.GetOrAdd<SlgSoldierMoveBehaviour>();
    }

    protected override void OnFirstFrame() => _recycleRoot ??= new SceneObject("RecycleRoot", Owner) { Position = ParkingPosition };
}
