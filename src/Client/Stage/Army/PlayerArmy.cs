using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Walks the army to where the player has tapped, and marks its way and its goal.</summary>
/// <param name="agent">Moves its object.</param>
/// <param name="lineTrans">Holds the marks, and is shown while the army walks.</param>
/// <param name="copyMapMgr">The map that it walks on.</param>
/// <param name="copyMgr">Knows the objects of the nodes.</param>
public sealed partial class PlayerArmy(NavAgent agent, SceneObject lineTrans, CopyMapManager copyMapMgr, CopyManager copyMgr) : Component
{
    public const string stepPath = "Map/copyMap/Step";
    public const string targetPath = "Map/copyMap/TargetPoint";

    /// <summary>So near to its goal a walker has arrived.</summary>
    internal const float ArrivalDistance = 0.2f;

    /// <summary>How far from the middle of a node it goes to stand.</summary>
    private const float NodeStopDistance = 2.5f;

    /// <summary>After so many frames on one spot it is stuck.</summary>
    private const int StuckFrames = 8;

    private const float GroundMarkSize = 2.5f;
    private const float NodeMarkSize = 6.5f;

    private readonly PathMarkers markers = new(lineTrans);
    private SceneObject? target;
    private Vector3 lastPos;
    private long lastStep;
    private int stationaryFrames;
    private Vector3 destVec;
    private int destID;
    private bool hasNewDest;
    private bool needsLineUpdate;

    /// <summary>It is walking.</summary>
    public bool isActive { get; private set; }

    /// <summary>It sets out in its next frame, for the node <paramref name="gmID"/> or, with 0, for the ground.</summary>
    public void SetDestination(Vector3 target, int gmID) => (destVec, destID, hasNewDest) = (target, gmID, true);

    public void StopWhenClickBuilding()
    {
        (isActive, stationaryFrames) = (false, 0);
        lineTrans.Active = false;
        Owner.SetPosture(ROLE_STATE.Idle);
        agent.IsStopped = true;
        markers.ClearStepNodes();
    }

    /// <summary>Whether a way leads to any point of a circle.</summary>
    public bool CanReach(Vector3 target, float r)
    {
        var corners = new List<Vector3>();
        return Circle(target, r)
            .Any(point => Game.Current.Navigation.FindPath(Owner.Position, point, agent.AreaMask, corners) == NavPathStatus.Complete);
    }

    /// <summary>The point of a circle, or its middle, that is nearest to the army, whether or not a way leads there.</summary>
    public Vector3 CanReach_Minimum_Point(Vector3 target, float r) =>
        Circle(target, r).Prepend(target).MinBy(point => Vector3.DistanceSquared(point, Owner.Position));

    protected override void OnFirstFrame()
    {
        agent.Enabled = true;
        target = lineTrans.SpawnAt(PathMarkers.VEC_OUTSCREEN, targetPath);
    }

    protected override void OnFrame()
    {
        if (isActive)
            Walk();
        if (HandleTap() && hasNewDest)
            UpdateNewTarget();
    }

    /// <summary>Points on the ground, the fewer the wider the circle is. One that is too small for that is just its middle.</summary>
    private static IEnumerable<Vector3> Circle(Vector3 middle, float r)
    {
        const float smallest = 0.01f;
        if (r is not >= smallest)
            return [middle with { Y = 0f }];
        var turn = r / 10f;
        return Enumerable.Range(0, (int)MathF.Ceiling(MathF.Tau / turn))
            .Select(i => new Vector3(middle.X + MathF.Cos(i * turn) * r, 0f, middle.Z + MathF.Sin(i * turn) * r));
    }

    private void Walk()
    {
        if (agent is { HasPath: true, RemainingDistance: < ArrivalDistance } || IsStuck())
            StopWhenClickBuilding();
        UpdateTargetPoint();
        if (needsLineUpdate && agent.HasPath)
        {
            needsLineUpdate = false;
            markers.Show(agent.Corners);
        }
        markers.RemoveNear(Owner.Position);
    }

    /// <summary>Only fixed steps move it, so a frame without one does not count.</summary>
    private bool IsStuck()
    {
        if (lastStep == Time.Steps)
            return false;
        stationaryFrames = Owner.Position == lastPos ? stationaryFrames + 1 : 0;
        (lastPos, lastStep) = (Owner.Position, Time.Steps);
        return stationaryFrames >= StuckFrames;
    }

    private void UpdateNewTarget()
    {
        (hasNewDest, isActive, needsLineUpdate) = (false, true, true);
        var goal = destVec with { Y = 0f };
        if (destID == 0)
        {
            ShowGroundMark(goal with { Y = Owner.Position.Y }, GroundMarkSize);
        }
        else
        {
            goal = CanReach_Minimum_Point(goal, NodeStopDistance);
            target?.Position = PathMarkers.VEC_OUTSCREEN;
        }
        (agent.Destination, agent.IsStopped) = (goal, false);
        Owner.TurnTowards(goal);
        Owner.SetPosture(ROLE_STATE.Run);
        lineTrans.Active = true;
        markers.ClearStepNodes();
    }

    /// <summary>Marks the node that the army is going to, as soon as that has an object: the higher it is, the larger.</summary>
    private void UpdateTargetPoint()
    {
        if (hasNewDest || destID == 0 || copyMgr.GetCopyItemObj(destID) is not { } node)
            return;
        destID = 0;
        var position = node.Get<CopyItemBehaviour>()?.nodeBaseInfo is { nTrigger: TriggerType.Gift } gift
            ? gift.vecPostion
            : node.Child("Center")?.Position ?? node.Position with { Y = Owner.Position.Y };
        var head = node.Child("Bip/Particle_View/Head_Bind") ?? node.Child("Head_Bind");
        ShowGroundMark(position, head is null ? NodeMarkSize : Vector3.Distance(head.Position, node.Position) + 0.5f);
    }

    private void ShowGroundMark(Vector3 position, float size)
    {
        target?.Position = position;
        target?.LocalScale = new Vector3(size);
    }
}
