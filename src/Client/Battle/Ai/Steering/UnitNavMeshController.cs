using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Looks after a soldier's navigation agent, which keeps him on the field and out of his neighbours. The steering moves him;
/// only those who march on a gate let the agent find their way.
/// </summary>
public sealed partial class UnitNavMeshController : Component, IBattleProvider
{
    private const int LaneArea = 3;
    private const float ArrivalDistance = 0.1f;

    private CUnit? unit;

    /// <summary>Until his troop enters the fight the agent is not opened by itself.</summary>
    private bool isHeld = true;

    public float Radius
    {
        get => Agent.Radius;
        set => Agent.Radius = value;
    }

    /// <summary>Written as a weight, the heaviest pushes; read as the agent's priority, the lowest pushes.</summary>
    public int Priortiy
    {
        get => Agent.Priority;
        set => Agent.Priority = Math.Max(0, HeaviestWeight - value);
    }

    private NavAgent Agent => field ??= Owner.GetOrAdd<NavAgent>();

    public void OnInitProvider() { }

    public void UpdateProvider() { }

    public void OnRegisterCUnit(CUnit unit) => this.unit = unit;

    public void Init()
    {
        SetUnitCamp(0);
        isHeld = true;
    }

    public bool IsOpen => Agent.Enabled;

    public void Open() => Agent.Enabled = true;

    public void Close() => Agent.Enabled = false;

    /// <param name="nCamp">Not asked: the soldier knows his camp.</param>
    public void SetUnitCamp(int nCamp) => Agent.AreaMask = unit?.FollowsGateLane() == true ? 1 << LaneArea : Navigation.AllAreas;

    public void SetIsReading(bool isReading) => isHeld = isReading;

    public bool CheckForwardNavmeshEdge() => Agent is { IsRunning: true, IsOnGround: true }
        && Game.Current.Navigation.HitsEdge(Owner.Position, Owner.Position + Owner.Forward * (2f * Radius), Agent.AreaMask);

    public void MovetTo(Vector3 targetPos, float speed)
    {
        if (Agent is not { IsRunning: true, IsOnGround: true })
            return;
        (Agent.IsStopped, Agent.Speed, Agent.Destination) = (false, speed, targetPos);
        if (Agent.RemainingDistance <= ArrivalDistance)
            unit?.UpdateTransformRotation(targetPos);
    }

    public void StopRun()
    {
        if (Agent.IsRunning)
            Agent.IsStopped = true;
    }

    public void SetNavmeshAgentPos(Vector3 offset)
    {
        if (Agent.IsRunning)
            Agent.Move(offset);
    }
}
