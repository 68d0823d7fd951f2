using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Makes a robot walk and rest in turn. It belongs to the visible figure, which is kept above its puppet.</summary>
public sealed class RobotMoveBehaviour : Component
{
    /// <summary>
    /// Seconds after which a robot (another army on a dungeon floor) requests its removal again if it still exists, because a reconnection
    /// drops all pending events.
    /// </summary>
    private const float RemovalRetryInterval = 1f;

    /// <summary>
    /// Maximum distance between a robot's destination and the walkable ground, at which the destination is moved onto that ground.
    /// </summary>
    private const float GroundTolerance = 2f;

    private SceneObject puppetTrans = null!;
    private NavAgent agent = null!;
    private PuppetData data = null!;
    private bool moving;
    private float restWaitTime = 5f;
    private float bornTime;

    /// <summary>Whether the robot leaves the floor after its next rest.</summary>
    public bool BRemoveWhenWaiting { get; set; }

    public void InitByPuppetData(PuppetData puppetData) => (data, BRemoveWhenWaiting) = (puppetData, false);

    public void SetPuppetTrans(SceneObject puppet)
    {
        (puppetTrans, agent) = (puppet, puppet.Get<NavAgent>()!);
        UpdateTransform();
    }

    /// <summary>Seconds since the robot was created.</summary>
    public float GetBornTime() => bornTime;

    public void UpdateTransform() =>
        (Owner.LocalPosition, Owner.LocalRotation) = (puppetTrans.LocalPosition with { Y = 0f }, puppetTrans.LocalRotation);

    public void SetDestination(Vector3 goal)
    {
        if (Game.Current.Navigation.FindNearest(goal, GroundTolerance, CopyRobotManager.PuppetAreaMask, out var onGround))
            goal = onGround;
        if (agent.IsOnGround)
            (agent.Destination, agent.IsStopped) = (goal, false);
        Owner.SetPosture(ROLE_STATE.Run);
        moving = true;
    }

    public void StopMove()
    {
        UpdateTransform();
        agent.IsStopped = true;
        Owner.SetPosture(ROLE_STATE.Idle);
        moving = false;
    }

    protected override void OnFrame()
    {
        bornTime += Time.Delta;
        if (!moving)
            Rest();
        else if (agent is { HasPath: false } or { RemainingDistance: < PlayerArmy.ArrivalDistance })
            StopMove();
    }

    /// <summary>
    /// Moves the visible robot to the position of its puppet, the invisible object that walks on the robots' own ground. Runs late, when
    /// the puppet has been interpolated between fixed steps, so that the robot moves smoothly.
    /// </summary>
    protected override void OnLateFrame()
    {
        if (moving)
            UpdateTransform();
    }

    private void Rest()
    {
        restWaitTime -= Time.Delta;
        if (restWaitTime > 0f)
            return;
        restWaitTime = BRemoveWhenWaiting ? RemovalRetryInterval : RandomSource.Cosmetic.Range(data.minWaitTime, data.maxWaitTime);
        if (BRemoveWhenWaiting)
            Zaro.Event.fireOut(nameof(CopyRobotManager.OnRemoveRobotEvent), data.guid);
        else
            SetDestination(CopyRobotManager.GetRandomLocation());
    }
}
