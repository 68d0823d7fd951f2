using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Moves all agents: advances them on their paths, pushes them apart and keeps them on the ground.</summary>
internal sealed class NavCrowd
{
    /// <summary>
    /// Fraction of the overlap between two agents that is removed in each fixed step. It is below 1, so that a dense crowd comes to rest.
    /// </summary>
    private const float SeparationFactor = 0.5f;

    private readonly List<NavAgent> agents = [];
    private readonly List<Body> bodies = [];
    private readonly CollisionCircles groundCircles = new();
    private readonly BroadPhase broadPhase = new();
    private readonly OverlapPairBuffer overlaps = new();

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.RemoveReference(agent);

    public void RunStep()
    {
        bodies.Clear();
        groundCircles.Clear();
        foreach (var agent in agents)
        {
            if (!agent.ReadPosition())
                continue;
            agent.MoveStep();
            groundCircles.Add(bodies.Count, agent.Position.ToGround(), agent.Radius);
            bodies.Add(new Body(agent));
        }
        broadPhase.Fill(groundCircles);
        broadPhase.FindOverlaps(overlaps);
        var crowd = CollectionsMarshal.AsSpan(bodies);
        for (var i = 0; i < overlaps.Count; i++)
            PushApart(ref crowd[overlaps[i].A], ref crowd[overlaps[i].B]);
        foreach (ref var body in crowd)
            body.Agent.WritePosition(new Vector3(body.Position.X, body.Height, body.Position.Y));
    }

    /// <summary>
    /// Separates two overlapping agents, unless one is far above the other. The one with the higher <see cref="NavAgent.Priority"/>
    /// number moves; with equal numbers both do. Agents without <see cref="NavAgent.AvoidsOthers"/> never move.
    /// </summary>
    private static void PushApart(ref Body a, ref Body b)
    {
        if (MathF.Abs(a.Height - b.Height) > NavRasterizer.MinHeadroom)
            return;
        var (aYields, bYields) = (a.YieldsTo(b) ? 1 : 0, b.YieldsTo(a) ? 1 : 0);
        var apart = a.Position - b.Position;
        var distance = MathF.Sqrt(apart.X * apart.X + apart.Y * apart.Y);
        var direction = distance > 1e-4f ? apart / distance : Vector2.UnitX;
        var push = direction * (float.MaxNative(0f, a.Radius + b.Radius - distance) * SeparationFactor / (1 + aYields * bYields));
        a.Position += push * aYields;
        b.Position -= push * bYields;
    }

    /// <summary>Copy of the agent data that separation needs. Bodies are contiguous in memory, agents are not.</summary>
    private struct Body(NavAgent agent)
    {
        public readonly NavAgent Agent = agent;
        public readonly float Radius = agent.Radius;
        public readonly float Height = agent.Position.Y;
        public Vector2 Position = agent.Position.ToGround();

        private readonly bool avoidsOthers = agent.AvoidsOthers;
        private readonly int priority = agent.Priority;

        public readonly bool YieldsTo(in Body other) => avoidsOthers & other.priority <= priority;
    }
}
