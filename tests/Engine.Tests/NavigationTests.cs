/*
 * Builds navigation meshes from boxes and terrain and checks path finding, carving and the
 * movement of agents on them. Build replaces the ground at once, while a build in the background
 * is given frames to finish. FindPath writes into the shared corners list, so Length and the
 * corner checks speak of the latest path. Box tops are the ground: a box 1 high around y 0 gives
 * ground at 0.5. Area masks hold one bit per area, and -1 admits all of them.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class NavigationTests : IDisposable
{
    private static readonly Vector3 Everywhere = new(1000f, 200f, 1000f);

    private readonly Game game = new();
    private readonly List<Vector3> corners = [];

    private NavigationSystem Ground => game.Navigation;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Paths_go_around_walls_and_end_near_unreachable_goals()
    {
        Build(Box(Vector3.Zero, new Vector3(60f, 1f, 60f)), Box(new Vector3(5f, 2f, 0f), new Vector3(0.2f, 4f, 40f)),
            Box(new Vector3(-20f, 2f, 0f), new Vector3(6f, 4f, 6f)));
        Assert.Equal(NavPathStatus.Complete, Ground.FindPath(new Vector3(0f, 0.5f, 2f), new Vector3(10f, 0.5f, 2f), -1, corners));
        // Start, two corners round the wall's end at z 20, and goal. The legs beside the wall are
        // about 19 each and the crossing about 1, which makes some 39 in all.
        Assert.Equal(4, corners.Count);
        Assert.All(corners[1..3], corner => Assert.InRange(corner.Z, 20.4f, 21.6f));
        Assert.InRange(Length(), 38f, 42f);

        Assert.Equal(NavPathStatus.Partial, Ground.FindPath(new Vector3(0f, 0.5f, 0f), new Vector3(-20f, 0.5f, 0f), 1, corners));
        // The goal is the pillar's centre, 3 from its side; the path stops at that side plus the
        // distance it keeps from walls.
        Assert.InRange(Vector3.Distance(corners[^1], new Vector3(-20f, 0.5f, 0f)), 3.4f, 4.1f);
        Assert.Equal(NavPathStatus.None, Ground.FindPath(new Vector3(0f, 50f, 0f), Vector3.Zero, -1, corners));

        Assert.True(Ground.HitsEdge(new Vector3(0f, 0.5f, 2f), new Vector3(10f, 0.5f, 3f), -1));
        Assert.False(Ground.HitsEdge(new Vector3(0f, 0.5f, 2f), new Vector3(-10f, 0.5f, 25f), -1));
    }

    [Fact]
    public void Walkability_depends_on_layers_areas_slopes_steps_and_headroom()
    {
        Build(
            Box(Vector3.Zero, new Vector3(40f, 0.2f, 40f)),
            Box(new Vector3(0f, 0f, -10f), new Vector3(40f, 0.2f, 6f), area: 3),
            Box(new Vector3(0f, -49f, 0f), new Vector3(40f, 0.2f, 40f), area: 4),
            Box(new Vector3(10f, 0.2f, 10f), new Vector3(8f, 0.4f, 8f)),
            Box(new Vector3(-10f, 1.5f, 10f), new Vector3(8f, 0.2f, 8f)),
            Box(new Vector3(-10f, 1f, 0f), new Vector3(12f, 0.2f, 6f), tilt: 15f),
            Box(new Vector3(10f, 1f, 0f), new Vector3(12f, 0.2f, 6f), tilt: 60f));
        AssertGround(0.1f, new Vector3(0f, 0f, 0f));
        AssertGround(0.4f, new Vector3(10f, 0f, 10f));
        AssertGround(-48.9f, new Vector3(0f, -45f, 0f));
        AssertGround(1.1f, new Vector3(-10f, 1f, 0f));
        // The slab's underside at 1.4 leaves 1.3 above the floor at 0.1, too little to walk under,
        // and its top at 1.6 is beyond the search radius of 1.
        Assert.False(Ground.FindNearest(new Vector3(-10f, 0.1f, 10f), 1f, -1, out _));
        // At 60 degrees the ramp is too steep, and the floor 0.9 below its centre is beyond the
        // search radius of 0.5.
        Assert.False(Ground.FindNearest(new Vector3(10f, 1f, 0f), 0.5f, -1, out _));

        Assert.True(Ground.FindNearest(new Vector3(0f, 0f, -10f), 0.5f, 1 << 3, out _));
        Assert.False(Ground.FindNearest(new Vector3(0f, 0f, -10f), 0.5f, 1, out _));
        // The way leads up the block's edge, a step of 0.4 - 0.1 = 0.3.
        Assert.Equal(NavPathStatus.Complete, Ground.FindPath(new Vector3(0f, 0f, 0f), new Vector3(10f, 0.4f, 10f), 1, corners));
        // The strip of area 3 spans the full width from z -13 to -7, so a path limited to area 0
        // cannot get round it.
        Assert.Equal(NavPathStatus.Partial, Ground.FindPath(new Vector3(0f, 0f, 0f), new Vector3(0f, 0f, -16f), 1, corners));
        Assert.Equal(NavPathStatus.Complete, Ground.FindPath(new Vector3(0f, 0f, 0f), new Vector3(0f, 0f, -16f), 1 | 1 << 3, corners));

        var triangulation = Ground.Triangulate();
        Assert.Equal(triangulation.Indices.Length, triangulation.Areas.Length * 3);
        Assert.Equal([0, 3, 4], triangulation.Areas.Distinct().Order());
    }

    [Fact]
    public void Obstacles_carve_the_mesh_and_restore_it()
    {
        Build(Box(Vector3.Zero, new Vector3(100f, 1f, 100f)));
        var before = Ground.Triangulate().Areas.Length;
        var post = new SceneObject("post") { Position = new Vector3(-18f, 0.5f, 0f) };
        post.Add(new NavObstacle { Radius = 3f, Height = 4f });
        var (from, to) = (new Vector3(-30f, 0.5f, 0f), new Vector3(30f, 0.5f, 0.1f));
        Assert.Equal(NavPathStatus.Complete, Ground.FindPath(from, to, -1, corners));
        // The straight way is 60, and passing a post of radius 3 adds little to it.
        Assert.InRange(Length(), 60.2f, 61.5f);
        Assert.All(corners, corner => Assert.True(Vector3.Distance(corner, post.Position) > 3.2f));
        Build(Box(Vector3.Zero, new Vector3(100f, 1f, 100f)));
        // The obstacle must carve ground that was built after it, too.
        Assert.True(Ground.HitsEdge(from, to, -1));
        post.Active = false;
        Assert.False(Ground.HitsEdge(from, to, -1));
        Assert.Equal(before, Ground.Triangulate().Areas.Length);
    }

    [Fact]
    public void Agents_follow_terrain_height()
    {
        var heights = new float[33 * 33];
        // Heights stay within 0 to 1; i % 33 is the column and i / 33, a whole-number division,
        // the row.
        for (var i = 0; i < heights.Length; i++)
            heights[i] = 0.5f + 0.5f * MathF.Sin(i % 33 / 5f) * MathF.Cos(i / 33 / 5f);
        var land = new TerrainData(33, new Vector3(64f, 6f, 64f), heights);
        var corner = new Vector3(-20f, 1f, 8f);
        Build(NavMeshSource.Create(land, corner));
        for (var i = 0; i < 100; i++)
        {
            var position = new Vector3(game.Random.Range(2f, 62f), 0f, game.Random.Range(2f, 62f));
            position.Y = land.HeightAt(position.X, position.Z);
            Assert.True(Ground.FindNearest(corner + position, 1f, -1, out var ground));
            Assert.Equal(corner.Y + position.Y, ground.Y, 0.25f);
        }
        Assert.Equal(NavPathStatus.Complete,
            Ground.FindPath(corner + new Vector3(2f, 3f, 2f), corner + new Vector3(60f, 3f, 60f), -1, corners));
    }

    [Fact]
    public void Agents_wait_for_a_mesh_and_walk_to_their_destination()
    {
        var agent = new SceneObject("army").Add<NavAgent>();
        agent.Speed = 12f;
        agent.Acceleration = 300f;
        agent.AngularSpeed = 800f;
        // Set before there is any ground, so the agent has to hold on to it until a mesh arrives.
        agent.Destination = new Vector3(10f, 0f, 0f);
        game.Frame(0.02);
        Assert.False(agent.HasPath);
        var task = Ground.BuildInBackground([Box(Vector3.Zero, new Vector3(60f, 1f, 60f))], Vector3.Zero, Everywhere);
        // Frames of zero length let the build finish without moving time on for the agent.
        while (!task.IsDone)
            game.Frame(0);
        game.Frame(0.02);
        Assert.True(agent.HasPath);
        Assert.Equal(10f, agent.RemainingDistance, 0.5f);

        // Frames between two steps show an even movement.
        var seen = new List<float>();
        game.Drawing += () => seen.Add(agent.Owner.Position.X);
        for (var i = 0; i <= 20; i++)
            game.Frame(0.03);
        // A frame of 0.03 s holds one or two steps of 0.02 s, so raw step positions would jump by
        // 0.24 or 0.48; even movement gives 12 * 0.03 = 0.36. The first sample is left out because
        // the agent starts from rest.
        Assert.All(seen.Skip(1).Zip(seen.Skip(2)), pair => Assert.Equal(0.36f, pair.Second - pair.First, 0.01f));
        Assert.Equal(90f, agent.Owner.EulerAngles.Y, 1f);
        game.RunSteps(100);
        // The agent arrives on the ground at 0.5, although its destination was given at height 0,
        // and keeps its path.
        Assert.Equal(new Vector3(10f, 0.5f, 0f), agent.Owner.Position);
        Assert.True(agent.HasPath);
        Assert.Equal(0f, agent.RemainingDistance, 0.01f);
    }

    [Fact]
    public void Discarded_background_builds_are_done_and_do_not_replace_newer_ground()
    {
        NavMeshSource low = Box(Vector3.Zero, new Vector3(60f, 1f, 60f)), high = Box(Vector3.UnitY, new Vector3(60f, 1f, 60f));
        AssertDiscards(() => Ground.BuildInBackground([high], Vector3.Zero, Everywhere));
        AssertDiscards(Ground.Clear);
        AssertDiscards(() => Build(high));
        game.Frame(0.02);
        // The high box ends at 1 + 0.5; ground at 0.5 would mean that a discarded build of the low
        // one came through.
        AssertGround(1.5f, Vector3.Zero);

        void AssertDiscards(Action replaceGround)
        {
            var discarded = Ground.BuildInBackground([low], Vector3.Zero, Everywhere);
            replaceGround();
            // Done here means no longer pending, not applied: a loop that waits for IsDone would
            // otherwise hang on a discarded build.
            Assert.True(discarded.IsDone);
        }
    }

    [Fact]
    public void High_priority_agents_push_others_but_not_off_the_mesh()
    {
        Build(Box(Vector3.Zero, new Vector3(40f, 1f, 4f)));
        var giant = Place(new Vector3(0f, 0.5f, 0f), priority: 0);
        var soldier = Place(new Vector3(0.2f, 0.5f, 0.1f), priority: 20);
        var ghost = Place(new Vector3(0.1f, 0.5f, 0f), priority: 49);
        ghost.AvoidsOthers = false;
        for (var i = 0; i < 200; i++)
        {
            game.RunSteps(1);
            giant.Owner.Position += new Vector3(0.05f, 0f, 0f);
        }
        // 200 * 0.05 = 10: the giant has the lowest priority number and is pushed by neither of
        // the others.
        Assert.Equal(10f, giant.Owner.Position.X, 0.1f);
        Assert.Equal(0.1f, ghost.Owner.Position.X, 0.001f);
        Assert.InRange(Vector3.Distance(soldier.Owner.Position, giant.Owner.Position), 0.9f, 30f);
        Assert.InRange(soldier.Owner.Position.Z, -1.6f, 1.6f);

        NavAgent Place(Vector3 position, int priority)
        {
            var agent = new SceneObject("soldier") { Position = position }.Add<NavAgent>();
            agent.Priority = priority;
            return agent;
        }
    }

    [Theory]
    [InlineData(90f, 30f)]
    [InlineData(30f, 90f)]
    public void Every_overlapping_pair_of_agents_is_separated_once(float halfWidth, float halfDepth)
    {
        Build(Box(Vector3.Zero, new Vector3(2f * halfWidth + 20f, 1f, 2f * halfDepth + 20f)));
        var (random, crowd) = (new RandomSource(3), new List<NavAgent>());
        var pairs = new List<(NavAgent A, NavAgent B, float Overlap)>();
        for (var i = 0; i < 1500; i++)
        {
            var position = new Vector3(random.Range(-halfWidth, halfWidth), 0.5f, random.Range(-halfDepth, halfDepth));
            var agent = new SceneObject("soldier") { Position = position }.Add<NavAgent>();
            // A few large agents among small ones create overlaps between centres that lie far
            // apart.
            agent.Radius = i % 20 == 0 ? 6f : random.Range(0.1f, 1.5f);
            var touched = crowd.FindAll(other => Overlap(agent, other) > 0f);

            // No agent overlaps two others, so the order of the pushes does not matter.
            agent.Enabled = touched.Count < 2 && !pairs.Exists(pair => touched.Contains(pair.A) || touched.Contains(pair.B));
            if (!agent.Enabled)
                continue;
            crowd.Add(agent);
            pairs.AddRange(touched.Select(other => (agent, other, Overlap(agent, other))));
        }
        game.RunSteps(1);
        Assert.True(pairs.Count > 100);
        // One separation halves an overlap; a pair handled twice would be left with less, and a
        // missed one with all of it.
        Assert.All(pairs, pair => Assert.Equal(pair.Overlap * 0.5f, Overlap(pair.A, pair.B), 0.001f));

        static float Overlap(NavAgent a, NavAgent b) => a.Radius + b.Radius - Vector3.Distance(a.Owner.Position, b.Owner.Position);
    }

    private static NavMeshSource Box(Vector3 centre, Vector3 size, int area = 0, float tilt = 0f)
    {
        // Scaling comes before tilting, so that size runs along the box's own sides, and moving
        // comes last, so that the tilt turns it about its centre.
        var placement = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(RotationMath.FromEuler(new Vector3(0f, 0f, tilt)))
            * Matrix4x4.CreateTranslation(centre);
        return NavMeshSource.Create(Cube(), placement, area);
    }

    /// <summary>A unit cube around the origin.</summary>
    private static Mesh Cube()
    {
        var (corners, indices) = (new List<MeshVertex>(), new List<int>());
        foreach (var normal in new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY, -Vector3.UnitZ })
        {
            // Shifting the components gives a vector at right angles to the normal, such as Y for
            // X, and the cross product completes the three axes.
            var side = new Vector3(normal.Z, normal.X, normal.Y);
            var up = Vector3.Cross(normal, side);
            // Must come before the corners are added, because the count gives the index of this
            // side's first corner.
            indices.AddRange(new[] { 0, 1, 2, 0, 2, 3 }.Select(i => corners.Count + i));
            // Goes round the side in the same direction for all six normals; reversing the order
            // would turn the faces over.
            foreach (var (s, u) in new[] { (-1f, -1f), (-1f, 1f), (1f, 1f), (1f, -1f) })
                corners.Add(new MeshVertex((normal + side * s + up * u) / 2f, normal, default, 0));
        }
        return new Mesh([.. corners], [.. indices]);
    }

    private void Build(params NavMeshSource[] sources) => Ground.Build(sources, Vector3.Zero, Everywhere);

    /// <summary>
    /// The point's own height need only be near the ground, as the search reaches 5: a point at -45
    /// finds the floor at -48.9.
    /// </summary>
    private void AssertGround(float height, Vector3 point)
    {
        Assert.True(Ground.FindNearest(point, 5f, -1, out var ground));
        Assert.True(Vector3.Distance(new Vector3(point.X, height, point.Z), ground) < 0.01f, $"{ground}");
    }

    private float Length() => corners.Zip(corners.Skip(1), Vector3.Distance).Sum();
}
