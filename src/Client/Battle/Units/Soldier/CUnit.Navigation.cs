using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>His steering and his agent on the navigation mesh, which move him, and the capsule that others steer around.</summary>
public partial class CUnit
{
    /// <summary>Whoever is no further than this beside the ground can stand there.</summary>
    private const float GroundTolerance = 0.2f;

    /// <summary>From the middle of the widest rock there is ground within this distance.</summary>
    private const float MaxObstacleRadius = 12f;

    private CapsuleCollider? capsule;

    internal UnitAiFindPath Steering { get; private set; } = null!;

    private UnitNavMeshController? Navigation => GetProvider<UnitNavMeshController>();

    public void MoveAgentNavmesh(Vector3 targetPosition)
    {
        if (m_Pause || Navigation is not { } navigation)
            return;
        m_StatusManager.PlayRun(MoveType.Normal_Move);
        navigation.MovetTo(targetPosition, m_Speed_Update);
    }

    public void NavmeshRunStop()
    {
        if (!m_Pause)
            Navigation?.StopRun();
    }

    public bool CheckNavmeshEdge() => Navigation?.CheckForwardNavmeshEdge() ?? false;

    public void CloseMoveMent() => Steering.CloseAIFindPath();

    /// <summary>His agent begins to work when he has been placed, after the next step.</summary>
    public void OpenNavmeshController() => StartRoutine(ReleaseNavigation());

    /// <summary>Switching it off also ends his navigation, until his next life.</summary>
    public void SetColliderStatus(bool isEnable)
    {
        capsule?.Enabled = isEnable;
        if (!isEnable)
            RemoveNavigation();
    }

    /// <summary>For who has landed without his agent, as one who hides does: a rock may have been in his way.</summary>
    internal void MoveOutOfObstacle()
    {
        if (Navigation is { IsOpen: false })
            Owner.Position = FindPointOutsideObstacle(Position);
    }

    private static Vector3 FindPointOutsideObstacle(Vector3 position)
    {
        const int Areas = Engine.Navigation.AllAreas;
        var ground = Game.Current.Navigation;
        return !ground.FindNearest(position, GroundTolerance, Areas, out _)
            && ground.FindNearest(position, MaxObstacleRadius, Areas, out var beside)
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
