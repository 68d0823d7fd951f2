using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Creates and destroys the objects of the world map, and adds components to them for the scripts.</summary>
public sealed partial class SlgObjectManager : Manager
{
    private static readonly Vector3 ParkingPosition = new(0f, -1000f, 0f);

    /// <summary>Parent of released objects until they are destroyed.</summary>
    public SceneObject? _recycleRoot;

    /// <summary>A new object, owned by the caller; null if there is no such template.</summary>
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

    /// <summary>Adds a box to an object, and calls <paramref name="collisionFunc"/> when the player taps the box.</summary>
    public void BindCollision2GO(SceneObject go, Vector3 size, Vector3 center, Action<SlgCollisionBehaviour>? collisionFunc)
    {
        var collision = go.GetOrAdd<SlgCollisionBehaviour>();
        collision.SetCollisionSize(size, center);
        collision.SetClickCall(collisionFunc);
    }

    /// <summary>Adds the components with which an object marches and shows its attacks.</summary>
    public void BindAttackModelScript(SceneObject go)
    {
        go.GetOrAdd<SlgAtkEffectBehaviour>();
        go.GetOrAdd<SlgSoldierMoveBehaviour>();
    }

    protected override void OnFirstFrame() => _recycleRoot ??= new SceneObject("RecycleRoot", Owner) { Position = ParkingPosition };
}
