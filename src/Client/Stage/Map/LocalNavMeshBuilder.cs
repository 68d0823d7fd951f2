using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Builds the navigation mesh from all objects with a <see cref="NavMeshSourceTag"/> within a box.
/// Disabling this component clears the mesh.
/// </summary>
public sealed class LocalNavMeshBuilder : Component
{
    public Vector3 m_Size = new(2500f, 20f, 2500f);
    public Vector3 m_center;

    private NavMeshBuildTask? operation;

    public void UpdateNavMesh(bool asyncUpdate)
    {
        if (asyncUpdate)
            operation = Game.Current.Navigation.BuildInBackground(NavMeshSourceTag.Collect(), m_center, m_Size);
        else
            Game.Current.Navigation.Build(NavMeshSourceTag.Collect(), m_center, m_Size);
    }

    /// <summary>Whether the last background build has finished. False after a synchronous build.</summary>
    public bool GetOperationIsFinish() => operation is { IsDone: true };

    protected override void OnDisabled() => Game.Current.Navigation.Clear();
}
