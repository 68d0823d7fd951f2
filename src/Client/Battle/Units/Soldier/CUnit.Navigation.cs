using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The steering and the navigation agent, which move the soldier, and the capsule that others steer around.</summary>
public partial class CUnit
{
    /// <summary>A soldier counts as standing on walkable ground if such ground is no farther away than this.</summary>
    private const float GroundTolerance = 0.2f;

    /// <summary>Maximum distance at which walkable ground is searched for a soldier that is inside an obstacle.</summary>
    private const float MaxGroundSearchDistance = 12f;

    private CapsuleCollider? capsule;

    internal UnitAiFindPath Steering { get; private set; } = null!;

    private UnitNavMeshController? Navigation => GetProvider<UnitNavMeshController>();

    public void MoveAgentNavmesh(Vector3 targetPosition)
    {
        if (m_Pause || Navigation is not { } navigation)
            return;
        m_StatusManager.PlayRun(MoveType.Normal_Move);
        navigation.MovetTo(targetPosition, Attributes.GetSpeed_Update());
    }

    public void NavmeshRunStop()
    {
        if (!m_Pause)
            Navigation?.StopRun();
    }

    public bool CheckNavmeshEdge() => Navigation?.CheckForwardNavmeshEdge() ?? false;

    public void CloseMoveMent() => Steering.CloseAIFindPath();

    /// <summary>Enables the navigation agent after the next step, when the soldier has been placed.</summary>
    public void OpenNavmeshController() => StartRoutine(ReleaseNavigation());

    /// <summary>Switches the capsule. Switching it off also removes the navigation agent, until the next life.</summary>
    public void SetColliderStatus(bool isEnable)
    {
        capsule?.Enabled = isEnable;
        if (!isEnable)
            RemoveNavigation();
    }

    /// <summary>
    /// Moves a soldier that has jumped into an obstacle to the nearest walkable ground. Does nothing unless its navigation agent is off,
    /// for example after hiding.
    /// </summary>
    internal void MoveOutOfObstacle()
    {
        if (Navigation is { IsOpen: false })
            Owner.Position = FindPointOutsideObstacle(Position);
    }

    private static Vector3 FindPointOutsideObstacle(Vector3 position)
    {
        const int Areas = NavigationSystem.AllAreas;
        var ground = Game.Current.Navigation;
        return !ground.FindNearest(position, GroundTolerance, Areas, out _)
            && ground.FindNearest(position, MaxGroundSearchDistance, Areas, out var beside)
                ? beside with { Y = position.Y }
                : position;
    }

    private void AddNavigation()
    {
        var navigation = Owner.Add<UnitNavMeshController>();
        ProviderMgr.Register(navigation);
        navigation.Init();
        navigation.Close();
    }

    private void SetUpNavigation()
    {
        if (Navigation is null)
        {
            AddNavigation();
            OpenNavmeshController();
        }
        Navigation!.SetUnitCamp(m_camp);
        (Navigation.Radius, Navigation.Priortiy) = (m_collisionRadius, m_moveCollision);
        capsule?.Radius = m_collisionRadius;
        capsule?.Enabled = true;
    }

    private void RemoveNavigation()
    {
        if (Navigation is not { } navigation)
            return;
        navigation.Close();
        ProviderMgr.Unregister<UnitNavMeshController>();
        Game.Current.Objects.Destroy(navigation);
    }

    private IEnumerator ReleaseNavigation()
    {
        yield return Wait.NextStep;
        Navigation?.SetIsReading(false);
    }
}
