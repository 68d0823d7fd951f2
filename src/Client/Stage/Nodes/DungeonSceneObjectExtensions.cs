using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Helpers for scene objects that all parts of the stage use.</summary>
internal static class DungeonSceneObjectExtensions
{
    private const string Posture = "state";

    /// <summary>Instantiates a template as a child of this object. Returns null if there is no such template.</summary>
    public static SceneObject? Spawn(this SceneObject? parent, string? template, string? name = null)
    {
        if (string.IsNullOrEmpty(template) || ResourceLoad.LoadPrefab(template) is not { } created)
            return null;
        created.Parent = parent;
        created.Name = name ?? created.Name;
        return created;
    }

    /// <summary>
    /// Instantiates a template as a child of this object, at a position in world space. Returns null if there is no such template.
    /// </summary>
    public static SceneObject? SpawnAt(this SceneObject? parent, Vector3 position, string? template, string? name = null)
    {
        var created = parent.Spawn(template, name);
        created?.Position = position;
        return created;
    }

    public static void Destroy(this SceneObject? target) => Game.Current.Objects.Destroy(target);

    /// <summary>Activates or deactivates all direct children with this name.</summary>
    public static void SetChildrenActive(this SceneObject parent, string name, bool active)
    {
        for (var i = 0; i < parent.Children.Count; i++)
            if (parent.Children[i].Name == name)
                parent.Children[i].Active = active;
    }

    /// <summary>Sets the posture, such as standing or running, of the object's own animator, if it has one.</summary>
    public static void SetPosture(this SceneObject figure, ROLE_STATE posture) => figure.Get<Animator>()?.SetInt(Posture, (int)posture);

    /// <summary>
    /// Sets the posture, such as standing or running, of all animators on and below the object, and plays a state if one is given.
    /// </summary>
    public static void Animate(this SceneObject figure, ROLE_STATE posture, string? state = null, bool onlyActive = true)
    {
        foreach (var animator in figure.GetInSubtree<Animator>(onlyActive))
        {
            animator.SetInt(Posture, (int)posture);
            if (state is not null)
                animator.Play(state);
        }
    }

    /// <summary>Turns the object towards a point, keeping it upright.</summary>
    public static void TurnTowards(this SceneObject figure, Vector3 point) => figure.LookAt(point with { Y = figure.Position.Y });

    /// <summary>Rotates the object about its own axes, by degrees.</summary>
    public static void Rotate(this SceneObject target, float pitch, float yaw) =>
        target.LocalRotation *= RotationMath.FromEuler(new Vector3(pitch, yaw, 0f));

    /// <summary>
    /// Adds a navigation agent, which walks this object to its destinations and does not avoid other agents. The speeds are in units and
    /// degrees per second.
    /// </summary>
    public static NavAgent AddAgent(this SceneObject walker, float speed, float angularSpeed, float acceleration, int areaMask) =>
        (NavAgent)walker.Add(new NavAgent
        {
            Speed = speed,
            AngularSpeed = angularSpeed,
            Acceleration = acceleration,
            AvoidsOthers = false,
            AreaMask = areaMask,
        });
}
