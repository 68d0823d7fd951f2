using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Moves all agents: lets them walk, pushes them apart, and keeps them on the ground.</summary>
internal sealed class NavCrowd
{
    /// <summary>The part of an overlap that one step takes back; less than all, so that a dense crowd comes to rest.</summary>
    private const float SeparationFactor = 0.5f;

    private readonly List<NavAgent> agents = [];
    private readonly List<Body> bodies = [];
    private readonly CircleBatch circleBatch = new();
    private readonly BroadPhase broadPhase = new();
    private readonly PairBuffer overlaps = new();

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.RemoveReference(agent);

    public void RunStep()
    {
        bodies.Clear();
        circleBatch.Clear();
        foreach (var agent in agents)
        {
            if (!agent.ReadPosition())
                continue;
            agent.MoveStep();
            circleBatch.Add(bodies.Count, agent.Place.ToGround(), agent.Radius);
            bodies.Add(new Body(agent));
        }
        broadPhase.Fill(circleBatch);
        broadPhase.FindOverlaps(overlaps);
        var crowd = CollectionsMarshal.AsSpan(bodies);
        for (var i = 0; i < overlaps.Count; i++)
            PushApart(ref crowd[overlaps[i].A], ref crowd[overlaps[i].B]);
        foreach (ref var body in crowd)
            body.Agent.WritePosition(new Vector3(body.Place.X, body.Height, body.Place.Y));
    }

    /// <summary>The more important one stays where it is; equals share the way.</summary>
    private static void PushApart(ref Body a, ref Body b)
    {
        if (MathF.Abs(a.Height - b.Height) > NavRasterizer.MinHeadroom)
            return;
        var (aShare, bShare) = (a.YieldsTo(b) ? 1 : 0, b.YieldsTo(a) ? 1 : 0);
        var apart = a.Place - b.Place;
        var distance = MathF.Sqrt(apart.X * apart.X + apart.Y * apart.Y);
        var direction = distance > 1e-4f ? apart / distance : Vector2.UnitX;
        var push = direction * (float.MaxNative(0f, a.Radius + b.Radius - distance) * SeparationFactor / (1 + aShare * bShare));
        a.Place += push * aShare;
        b.Place -= push * bShare;
    }

    /// <summary>What pushing needs of an agent on the ground. Bodies lie side by side in memory, which agents do not.</summary>
    private struct Body(NavAgent agent)
    {
        public readonly NavAgent Agent = agent;
        public readonly float Radius = agent.Radius;
        public readonly float Height = agent.Place.Y;
        public Vector2 Place = agent.Place.ToGround();

        private readonly bool avoidsOthers = agent.AvoidsOthers;
        private readonly int priority = agent.Priority;

        public readonly bool YieldsTo(in Body other) => avoidsOthers & other.priority <= priority;
    }
}
