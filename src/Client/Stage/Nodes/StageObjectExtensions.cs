using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>What all parts of the stage do with scene objects.</summary>
internal static class StageObjectExtensions
{
    private const string Posture = "state";

    /// <summary>A new instance of a template below this object; null when there is no such template.</summary>
    public static SceneObject? Spawn(this SceneObject? parent, string? template, string? name = null)
    {
        if (string.IsNullOrEmpty(template) || ResourceLoad.LoadPrefab(template) is not { } created)
            return null;
        created.Parent = parent;
        created.Name = name ?? created.Name;
        return created;
    }

    /// <summary>As <see cref="Spawn"/>, at a place in the world.</summary>
    public static SceneObject? SpawnAt(this SceneObject? parent, Vector3 position, string? template, string? name = null)
    {
        var created = parent.Spawn(template, name);
        created?.Position = position;
        return created;
    }

    public static void Destroy(this SceneObject? target) => Game.Current.Objects.Destroy(target);

    /// <summary>Switches all direct children of this name on or off.</summary>
    public static void SetChildrenActive(this SceneObject parent, string name, bool active)
    {
        for (var i = 0; i < parent.Children.Count; i++)
            if (parent.Children[i].Name == name)
                parent.Children[i].Active = active;
    }

    /// <summary>For the object's own animator, if it has one.</summary>
    public static void SetPosture(this SceneObject figure, ROLE_STATE posture) => figure.Get<Animator>()?.SetInt(Posture, (int)posture);

    /// <summary>Gives all animators on and below the object a posture, and lets them play a state if one is named.</summary>
    public static void Animate(this SceneObject figure, ROLE_STATE posture, string? state = null, bool onlyActive = true)
    {
        foreach (var animator in figure.GetBelow<Animator>(onlyActive))
        {
            animator.SetInt(Posture, (int)posture);
            if (state is not null)
                animator.Play(state);
        }
    }

    /// <summary>Turns it towards a point without tipping it.</summary>
    public static void TurnTowards(this SceneObject figure, Vector3 point) => figure.LookAt(point with { Y = figure.Position.Y });

    /// <summary>Turns it about its own axes.</summary>
    public static void Rotate(this SceneObject target, float pitch, float yaw) =>
        target.LocalRotation *= EulerRotation.FromEuler(new Vector3(pitch, yaw, 0f));

    /// <summary>An agent that walks this object, turns at once and takes no notice of others.</summary>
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
