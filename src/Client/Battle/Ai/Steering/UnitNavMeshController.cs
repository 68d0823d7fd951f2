using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Controls a unit's navigation agent, which keeps it on the battlefield and separate from its neighbours. The steering moves the unit;
/// only attackers of a gate use the agent's path finding.
/// </summary>
public sealed partial class UnitNavMeshController : Component, IBattleProvider
{
    private const int LaneArea = 3;
    private const float ArrivalDistance = 0.1f;

    private CUnit? unit;

    /// <summary>Whether the unit still waits for its troop to enter the fight. Its navigation agent stays disabled until then.</summary>
    private bool waitsForFight = true;

    public float Radius
    {
        get => Agent.Radius;
        set => Agent.Radius = value;
    }

    /// <summary>
    /// The setter takes a weight: a unit with a higher weight pushes others.
    /// The getter returns the agent's priority, where the lowest pushes.
    /// </summary>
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
        waitsForFight = true;
    }

    public bool IsOpen => Agent.Enabled;

    public void Open() => Agent.Enabled = true;

    public void Close() => Agent.Enabled = false;

    /// <summary>
    /// Restricts the navigation agent to the lane, if the unit attacks a gate. The parameter is not used: the camp is read from the unit.
    /// </summary>
    public void SetUnitCamp(int nCamp) => Agent.AreaMask = unit?.FollowsGateLane() == true ? 1 << LaneArea : NavigationSystem.AllAreas;

    public void SetIsReading(bool isReading) => waitsForFight = isReading;

    public bool CheckForwardNavmeshEdge() => Agent is { IsRunning: true, IsOnGround: true }
        && Game.Current.Navigation.HitsEdge(Owner.Position, Owner.Position + Owner.Forward * (2f * Radius), Agent.AreaMask);

    public void MovetTo(Vector3 targetPos, float speed)
    {
        if (Agent is not { IsRunning: true, IsOnGround: true })
            return;
        Agent.IsStopped = false;
        Agent.Speed = speed;
        Agent.Destination = targetPos;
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
