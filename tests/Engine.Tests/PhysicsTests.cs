/*
 * Checks ray queries against colliders, and the way terrain tiles join. Xunit builds a new
 * instance of the class for each test, so each one gets its own Game and disposes it afterwards.
 * Place puts a collider into that game, where game.Physics must find it without a step being run,
 * and AssertHit checks what one ray meets. The ground queries and NearbyCapsuleRaycaster are
 * compared with CastLine, which serves as the reference.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class PhysicsTests : IDisposable
{
    private readonly Game game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Raycasts_hit_each_shape_at_its_entry_point()
    {
        // The z scale of 2 doubles the half depth from 1 to 2, so the ray from z = -10 enters at z
        // = -2, after 8.
        Place("box", -10f, new BoxCollider { Size = new Vector3(2f, 2f, 2f) }).LocalScale = new Vector3(1f, 1f, 2f);
        // Centre lifts the capsule to y = -1..3. The ray down from y = 10 meets its top after 7,
        // and the level ray at y = 0 meets the lower end of its straight side after 9.
        Place("capsule", 0f, new CapsuleCollider { Radius = 1f, Height = 4f, Centre = Vector3.UnitY });
        Place("mesh", 10f, new MeshCollider { Mesh = Wall() });
        // Only the middle one of the 3 x 3 samples is raised, which makes a peak of height 4 at x
        // = 24, z = 4, as the tile starts at its object's position. The ray down from y = 10 stops
        // after 6; the level ray at y = 2 meets the slope halfway up, at x = 22, after 4.
        Place("land", 20f, new TerrainCollider { Data = new TerrainData(3, new Vector3(8f, 4f, 8f), [0, 0, 0, 0, 1, 0, 0, 0, 0]) });

        AssertHit("box", 8f, new Vector3(-10f, 0f, -10f), Vector3.UnitZ);
        AssertHit("capsule", 9f, new Vector3(0f, 0f, -10f), Vector3.UnitZ);
        AssertHit("capsule", 7f, new Vector3(0f, 10f, 0f), -Vector3.UnitY);
        AssertHit("mesh", 10f, new Vector3(10f, 0f, -10f), Vector3.UnitZ);
        AssertHit("land", 6f, new Vector3(24f, 10f, 4f), -Vector3.UnitY);
        AssertHit("land", 4f, new Vector3(18f, 2f, 4f), Vector3.UnitX);
    }

    [Fact]
    public void Rays_from_inside_or_on_other_layers_hit_nothing()
    {
        var box = Place("box", 0f, new BoxCollider());
        var capsule = Place("capsule", 10f, new CapsuleCollider());
        Assert.False(game.Physics.Cast(new Ray(box.Position, Vector3.UnitZ), 100f, -1, out _));
        Assert.False(game.Physics.Cast(new Ray(capsule.Position, Vector3.UnitZ), 100f, -1, out _));
        Assert.False(game.Physics.CastOnGround(capsule.Position, new Vector3(10f, 0f, 9f), -1, out _));
        // This line ends before the box's surface, so its end point must limit the search.
        Assert.False(game.Physics.CastLine(new Vector3(0f, 0f, -9f), new Vector3(0f, 0f, -1f), -1, out _));
        // A mask has one bit per layer: layer 17 answers to 1 << 17 but not to 1 << 18.
        capsule.Layer = 17;
        Assert.False(game.Physics.CastLine(new Vector3(10f, 0f, -9f), capsule.Position, 1 << 18, out _));
        Assert.True(game.Physics.CastLine(new Vector3(10f, 0f, -9f), capsule.Position, 1 << 17, out _));
        capsule.Get<CapsuleCollider>()!.Enabled = false;
        Assert.False(game.Physics.CastLine(new Vector3(10f, 0f, -9f), capsule.Position, 1 << 17, out _));
    }

    [Fact]
    public void Ground_rays_match_a_brute_force_search()
    {
        var random = new RandomSource(5);
        var soldiers = new List<SceneObject>();
        var raycaster = new NearbyCapsuleRaycaster();
        for (var i = 0; i < 300; i++)
        {
            // With a height of 100 the capsules have straight sides around y = 0, where the rays
            // run, so a flat search among circles must agree with the full one.
            var capsule = new CapsuleCollider { Radius = random.Range(0.3f, 3f), Height = 100f };
            Place("soldier", 0f, capsule).Position = Somewhere();
            capsule.Owner.Layer = 17 + i % 2;
            soldiers.Add(capsule.Owner);
        }
        for (var i = 0; i < 2000; i++)
        {
            // The factor stretches the range from 50 to 65, so that some rays start or end outside
            // the crowd.
            var (from, to) = (Somewhere() * 1.3f, Somewhere() * 1.3f);
            soldiers[i % soldiers.Count].Layer = 17 + i % 7 % 2; // changes within a step, as when soldiers start to walk
            var expected = game.Physics.CastLine(from, to, 1 << 17, out var slow);
            Assert.Equal(expected, game.Physics.CastOnGround(from, to, 1 << 17, out var quick));
            Assert.Equal(slow.Collider, quick.Collider);
            Assert.Equal(slow.Distance, quick.Distance, 0.01f);
            // Collect takes a reach instead of a direction, so Cast must find the same hit among
            // the capsules gathered around the start.
            raycaster.Collect(from, Vector3.Distance(from, to), 1 << 17);
            raycaster.Cast(from, to, out var ofNeighbours);
            Assert.Equal(quick, ofNeighbours);
            var (fan, met) = (new Vector2[11], new CapsuleCollider?[11]);
            Array.Fill(fan, Vector2.UnitX);
            // One of the 11 slots holds the real direction while the others point along x. The
            // slot moves on with i, so that a result written to the wrong index shows.
            fan[i % fan.Length] = Vector2.Normalize((to - from).ToGround());
            raycaster.CastFan(from, fan, Vector3.Distance(from, to), met);
            Assert.Equal(quick.Collider, met[i % fan.Length]);
        }

        Vector3 Somewhere() => new(random.Range(-50f, 50f), 0f, random.Range(-50f, 50f));
    }

    [Fact]
    public void Terrain_tiles_join_seamlessly_and_truncated_files_are_rejected()
    {
        var (low, high) = (Tile(0f), Tile(1f));
        // The last column takes its heights from the right neighbour: its sample of 1 times the
        // size of 4 gives 4 at x = 10.
        low.SetNeighbours(top: null, right: high, topRight: null);
        Assert.All(low.Mesh!.Vertices, v => Assert.Equal(v.Position.X == 10f ? 4f : 0f, v.Position.Y));
        // The top and right neighbours are flat at 0 here, so only the corner vertex can show the
        // height of the diagonal one.
        low.SetNeighbours(top: Tile(0f), right: Tile(0f), topRight: high);
        Assert.All(low.Mesh.Vertices, v => Assert.Equal(v.Position is { X: 10f, Z: 10f } ? 4f : 0f, v.Position.Y));
        // Without neighbours the edge must return to 0, which it can do only if joining left the
        // tile's own heights intact.
        low.SetNeighbours(top: null, right: null, topRight: null);
        Assert.All(low.Mesh.Vertices, v => Assert.Equal(0f, v.Position.Y));
        Assert.Throws<InvalidDataException>(() => TerrainTileSerializer.Read(TerrainTileSerializer.Write(high.Data!).AsSpan(..^1)));

        static Terrain Tile(float height) =>
            Terrain.Create(new TerrainData(3, new Vector3(10f, 4f, 10f), [.. Enumerable.Repeat(height, 9)])).Get<Terrain>()!;
    }

    private static SceneObject Place(string name, float x, Collider collider)
    {
        var owner = new SceneObject(name) { Position = new Vector3(x, 0f, 0f) };
        owner.Add(collider);
        return owner;
    }

    /// <summary>A square that faces -z.</summary>
    private static Mesh Wall()
    {
        MeshVertex[] corners = [.. new[] { (-1f, -1f), (-1f, 1f), (1f, 1f), (1f, -1f) }
            .Select(c => new MeshVertex(new Vector3(c.Item1, c.Item2, 0f), -Vector3.UnitZ, default, 0))];
        // Both triangles share the diagonal through the centre, which is just where the test's ray
        // arrives, so a gap along the edge would show.
        return new Mesh(corners, [0, 1, 2, 0, 2, 3]);
    }

    private void AssertHit(string name, float distance, Vector3 from, Vector3 direction)
    {
        // The mask of -1 has all bits set and so admits each layer. Directions must be unit
        // vectors for the distances to be lengths in the scene.
        Assert.True(game.Physics.Cast(new Ray(from, direction), 100f, -1, out var hit), name);
        Assert.Equal(name, hit.Object.Name);
        Assert.Equal(distance, hit.Distance, 0.01f);
        Assert.Equal(from + direction * hit.Distance, hit.Point);
    }
}
