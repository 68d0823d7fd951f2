using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lets one robot walk and rest in turn. It sits on the figure, which stands over its puppet.</summary>
public sealed class RobotMoveBehaviour : Component
{
    /// <summary>Seconds after which a robot asks again to be removed: a new connection drops all events that are on their way.</summary>
    private const float AskAgain = 1f;

    /// <summary>How far beside the ground a goal may lie.</summary>
    private const float Beside = 2f;

    private SceneObject m_puppetTrans = null!;
    private NavAgent m_agent = null!;
    private PuppetData data = null!;
    private bool m_moving;
    private float m_restWaitTime = 5f;
    private float m_bornTime;

    /// <summary>It leaves the floor after its next rest.</summary>
    public bool BRemoveWhenWaiting { get; set; }

    public void InitByPuppetData(PuppetData puppetData) => (data, BRemoveWhenWaiting) = (puppetData, false);

    public void SetPuppetTrans(SceneObject puppet)
    {
        (m_puppetTrans, m_agent) = (puppet, puppet.Get<NavAgent>()!);
        UpdateTransform();
    }

    /// <summary>Its age in seconds.</summary>
    public float GetBornTime() => m_bornTime;

    public void UpdateTransform() =>
        (Owner.LocalPosition, Owner.LocalRotation) = (m_puppetTrans.LocalPosition with { Y = 0f }, m_puppetTrans.LocalRotation);

    public void SetDestination(Vector3 goal)
    {
        if (Game.Current.Navigation.FindNearest(goal, Beside, CopyRobotManager.PuppetAreaMask, out var onGround))
            goal = onGround;
        if (m_agent.IsOnGround)
            (m_agent.Destination, m_agent.IsStopped) = (goal, false);
        Owner.SetPosture(ROLE_STATE.Run);
        m_moving = true;
    }

    public void StopMove()
    {
        UpdateTransform();
        m_agent.IsStopped = true;
        Owner.SetPosture(ROLE_STATE.Idle);
        m_moving = false;
    }

    protected override void OnFrame()
    {
        m_bornTime += Time.Delta;
        if (!m_moving)
            Rest();
        else if (m_agent is { HasPath: false } or { RemainingDistance: < PlayerArmy.Arrived })
            StopMove();
    }

    /// <summary>Here the puppet is seen between two steps, so that the figure moves evenly.</summary>
    protected override void OnLateFrame()
    {
        if (m_moving)
            UpdateTransform();
    }

    private void Rest()
    {
        m_restWaitTime -= Time.Delta;
        if (m_restWaitTime > 0f)
            return;
        m_restWaitTime = BRemoveWhenWaiting ? AskAgain : RandomSource.Looks.Range(data.minWaitTime, data.maxWaitTime);
        if (BRemoveWhenWaiting)
            Zaro.Event.fireOut(nameof(CopyRobotManager.OnRemoveRobotEvent), data.guid);
        else
            SetDestination(CopyRobotManager.GetRandomLocation());
    }
}
