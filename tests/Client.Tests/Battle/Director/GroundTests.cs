/*
 * Builds a navigation mesh from flat squares in an otherwise empty scene and asks which points can
 * be walked on. Square adds a source with an area number, LocalNavMeshBuilder collects the sources
 * when UpdateNavMesh is called, and IsWalkable queries the result.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class GroundTests : HeadlessGame
{
    [Fact]
    public void Navigation_is_built_from_enabled_sources_per_area_and_removed_with_its_builder()
    {
        var builder = new SceneObject("terrain").Add<LocalNavMeshBuilder>();
        builder.m_Size = new Vector3(200f, 20f, 200f);
        new SceneObject("no mesh").Add<NavMeshSourceTag>().mAeasIndex = 5;
        Square(x: -20f, area: 0);
        Square(x: 0f, area: 3);
        Square(x: 20f, area: 0).Enabled = false;

        builder.UpdateNavMesh(asyncUpdate: false);

        // The synchronous build can be used at once, yet the finish flag stays false; the
        // asynchronous build below is awaited through it.
        Assert.False(builder.GetOperationIsFinish());
        Assert.Equal([true, true, false, false], [IsWalkable(-20f, 0), IsWalkable(0f, 3), IsWalkable(0f, 0), IsWalkable(20f, 0)]);
        Square(x: 20f, area: 0);
        builder.UpdateNavMesh(asyncUpdate: true);
        FramesUntil(builder.GetOperationIsFinish);
        Assert.True(IsWalkable(20f, 0));
        builder.Enabled = false;
        Assert.False(IsWalkable(20f, 0));
    }

    private static NavMeshSourceTag Square(float x, int area)
    {
        Vector3[] corners = [new(-5f, 0f, -5f), new(-5f, 0f, 5f), new(5f, 0f, 5f), new(5f, 0f, -5f)];
        var square = new SceneObject("square") { Position = new Vector3(x, 0f, 0f) };
        MeshVertex[] vertices = [.. corners.Select(at => new MeshVertex(at, Vector3.UnitY, default, 0))];
        square.Add<MeshRenderer>().Mesh = new Mesh(vertices, [0, 1, 2, 0, 2, 3]);
        return (NavMeshSourceTag)square.Add(new NavMeshSourceTag { mAeasIndex = area });
    }

    /// <summary>
    /// Areas are selected by bit, so area 3 is mask 8. The search radius of 1 cannot reach a
    /// neighbouring square, whose edge is at least 10 away.
    /// </summary>
    private bool IsWalkable(float x, int area) => Game.Navigation.FindNearest(new Vector3(x, 0f, 0f), 1f, 1 << area, out _);
}
