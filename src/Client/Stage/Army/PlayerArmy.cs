using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Moves the army to where the player has tapped, and marks its path and its destination.</summary>
/// <param name="agent">Moves the army's object.</param>
/// <param name="lineTrans">Parent of the path markers, active while the army walks.</param>
/// <param name="copyMapMgr">The map that the army walks on.</param>
/// <param name="copyMgr">Provides the objects of the nodes.</param>
public sealed partial class PlayerArmy(NavAgent agent, SceneObject lineTrans, CopyMapManager copyMapMgr, CopyManager copyMgr) : Component
{
    public const string stepPath = "Map/copyMap/Step";
    public const string targetPath = "Map/copyMap/TargetPoint";

    /// <summary>A walking figure has arrived when it is closer than this to its destination.</summary>
    internal const float ArrivalDistance = 0.2f;

    /// <summary>
    /// Distance from the centre of a dungeon node, such as a monster or a building, at which the army stops walking to it.
    /// </summary>
    private const float NodeStopDistance = 2.5f;

    /// <summary>Number of frames without movement after which the army counts as stuck.</summary>
    private const int StuckFrames = 8;

    private const float GroundMarkSize = 2.5f;
    private const float NodeMarkSize = 6.5f;

    private readonly DungeonPathMarkers markers = new(lineTrans);
    private SceneObject? target;
    private Vector3 lastPos;
    private long lastStep;
    private int stationaryFrames;
    private Vector3 destVec;
    private int destID;
    private bool hasNewDest;
    private bool needsLineUpdate;

    /// <summary>Whether the army is walking.</summary>
    public bool isActive { get; private set; }

    /// <summary>Starts walking in the next frame: to the node <paramref name="gmID"/> or, if that is 0, to a point on the ground.</summary>
    public void SetDestination(Vector3 target, int gmID)
    {
        destVec = target;
        destID = gmID;
        hasNewDest = true;
    }

    public void StopWhenClickBuilding()
    {
        (isActive, stationaryFrames) = (false, 0);
        lineTrans.Active = false;
        Owner.SetPosture(ROLE_STATE.Idle);
        agent.IsStopped = true;
        markers.ClearStepNodes();
    }

    /// <summary>Whether a path leads to any point of the circle around <paramref name="target"/>.</summary>
    public bool CanReach(Vector3 target, float r)
    {
        var corners = new List<Vector3>();
        return Circle(target, r)
            .Any(point => Game.Current.Navigation.FindPath(Owner.Position, point, agent.AreaMask, corners) == NavPathStatus.Complete);
    }

    /// <summary>
    /// The point nearest to the army among the circle's points and its centre. Whether a path leads there is not checked.
    /// </summary>
    public Vector3 CanReach_Minimum_Point(Vector3 target, float r) =>
        Circle(target, r).Prepend(target).MinBy(point => Vector3.DistanceSquared(point, Owner.Position));

    protected override void OnFirstFrame()
    {
        agent.Enabled = true;
        target = lineTrans.SpawnAt(DungeonPathMarkers.VEC_OUTSCREEN, targetPath);
    }

    protected override void OnFrame()
    {
        if (isActive)
            Walk();
        if (HandleTap() && hasNewDest)
            UpdateNewTarget();
    }

    /// <summary>Points of a circle on the ground, fewer for larger circles. If the radius is close to 0, only the centre.</summary>
    private static IEnumerable<Vector3> Circle(Vector3 middle, float r)
    {
        const float smallest = 0.01f;
        if (r is not >= smallest)
            return [middle with { Y = 0f }];
        var angleStep = r / 10f;
        return Enumerable.Range(0, (int)MathF.Ceiling(MathF.Tau / angleStep))
            .Select(i => new Vector3(middle.X + MathF.Cos(i * angleStep) * r, 0f, middle.Z + MathF.Sin(i * angleStep) * r));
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

    /// <summary>
    /// Whether the army has not moved for <see cref="StuckFrames"/> frames. Frames without a fixed step do not
    /// count, as it cannot move in them.
    /// </summary>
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
        hasNewDest = false;
        isActive = true;
        needsLineUpdate = true;
        var goal = destVec with { Y = 0f };
        if (destID == 0)
        {
            ShowTargetMark(goal with { Y = Owner.Position.Y }, GroundMarkSize);
        }
        else
        {
            goal = CanReach_Minimum_Point(goal, NodeStopDistance);
            target?.Position = DungeonPathMarkers.VEC_OUTSCREEN;
        }
        (agent.Destination, agent.IsStopped) = (goal, false);
        Owner.TurnTowards(goal);
        Owner.SetPosture(ROLE_STATE.Run);
        lineTrans.Active = true;
        markers.ClearStepNodes();
    }

    /// <summary>Marks the destination node as soon as it has an object. The mark grows with the node's height.</summary>
    private void UpdateTargetPoint()
    {
        if (hasNewDest || destID == 0 || copyMgr.GetCopyItemObj(destID) is not { } node)
            return;
        destID = 0;
        var position = node.Get<CopyItemBehaviour>()?.nodeBaseInfo is { nTrigger: TriggerType.Gift } gift
            ? gift.vecPostion
            : node.Child("Center")?.Position ?? node.Position with { Y = Owner.Position.Y };
        var head = node.Child("Bip/Particle_View/Head_Bind") ?? node.Child("Head_Bind");
        ShowTargetMark(position, head is null ? NodeMarkSize : Vector3.Distance(head.Position, node.Position) + 0.5f);
    }

    private void ShowTargetMark(Vector3 position, float size)
    {
        target?.Position = position;
        target?.LocalScale = new Vector3(size);
    }
}
