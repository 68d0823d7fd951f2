using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Makes a map object react to taps on a box around it.</summary>
public sealed class SlgCollisionBehaviour : Component
{
    /// <summary>
    /// Name of the child object with the collider that receives taps. The map's camera notifies this component only of taps on an object
    /// with this name.
    /// </summary>
    internal const string BoxName = "BuildingCollision";

    private Action<SlgCollisionBehaviour>? clickCall;

    public void SetCollisionSize(Vector3 size, Vector3 center)
    {
        var child = Owner.Child(BoxName) ?? new SceneObject(BoxName, Owner) { Rotation = Quaternion.Identity };
        var box = child.GetOrAdd<BoxCollider>();
        (box.Size, box.Centre) = (size, center);
    }

    public void SetClickCall(Action<SlgCollisionBehaviour>? clickCall) => this.clickCall = clickCall;

    public void OnClickEvent() => clickCall?.Invoke(this);

    protected override void OnDestroyed() => clickCall = null;
}
