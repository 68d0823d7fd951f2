/*
 * Loads a land from a test package and checks where its stones ended up. The package is created
 * with the land and the figure of the stone before the test runs, and Dispose removes it
 * afterwards. Positions are compared in the plane of the ground first and in height second.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class LandTests : IDisposable
{
    private const string Land = """
        {
          "Size": [100, 80], "Level": [10, 10], "HillHeight": 20,
          "Paths": [{ "Width": 6, "Points": [[-50, 0], [50, 0]] }],
          "Props": [{ "Kind": "stone", "At": [30, 30], "Rotation": 90, "Size": 2 }],
          "Plants": [{ "Kinds": ["stone"], "Count": 40, "Distance": [5, 90] }],
        }
        """;

    /// <summary>
    /// The land names its props and plants "stone", which is the file name of this figure.
    /// </summary>
    private readonly TestPackage package = new(
        ("lands/hills.land", Land), ("figures/Scenery/stone.figure", "node Stone\npart Stone #808080 box 1 1 1"));

    public void Dispose() => package.Dispose();

    [Fact]
    public void Props_stand_on_the_ground_and_off_the_paths()
    {
        var land = ResManager.ResourceLoad.LoadPrefab("Land/hills")!;
        var ground = land.Child("Ground")!.Get<ModelRenderer>()!.Meshes.SelectMany(p => p.Mesh.Vertices).ToArray();
        var stones = land.Children.Where(c => c.Name == "stone").ToArray();
        // One prop and 40 plants: a plant that found no place would be missing here.
        Assert.Equal(41, stones.Length);
        Assert.Equal((new Vector2(30f, 30f), 2f), (stones[0].Position.ToGround(), stones[0].Scale.X));
        // At least one stone must stand on a hill; on flat land the comparison of heights below
        // would prove little.
        Assert.Contains(stones, s => s.Position.Y > 2f);
        foreach (var stone in stones)
        {
            // The nearest corner of the ground may lie beside the stone, hence the tolerance of
            // 1.5 in height.
            var nearest = ground.MinBy(v => Vector2.Distance(v.Position.ToGround(), stone.Position.ToGround())).Position;
            Assert.InRange(nearest.Y, stone.Position.Y - 1.5f, stone.Position.Y + 1.5f);
            // The path runs along Z = 0, so the distance from its middle is the absolute value of
            // Z.
            Assert.True(MathF.Abs(stone.Position.Z) > 1.5f);
        }
    }
}
