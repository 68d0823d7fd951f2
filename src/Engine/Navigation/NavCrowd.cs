using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Moves all agents: lets them walk, pushes them apart, and keeps them on the ground.</summary>
internal sealed class NavCrowd
{
    /// <summary>The part of an overlap that one step takes back; less than all, so that a dense crowd comes to rest.</summary>
    private const float Firmness = 0.5f;

    private readonly List<NavAgent> agents = [];
    private readonly List<Body> bodies = [];
    private readonly Circles circles = new();
    private readonly Strips strips = new();
    private readonly List<(int A, int B)> overlaps = [];

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.RemoveSame(agent);

    public void RunStep()
    {
        bodies.Clear();
        circles.Clear();
        foreach (var agent in agents)
        {
            if (!agent.TakePlace())
                continue;
            agent.WalkOn();
            circles.Add(bodies.Count, agent.Place.OnGround(), agent.Radius);
            bodies.Add(new Body(agent));
        }
        strips.Fill(circles);
        strips.FindOverlaps(overlaps);
        var crowd = CollectionsMarshal.AsSpan(bodies);
        foreach (var (a, b) in overlaps)
            PushApart(ref crowd[a], ref crowd[b]);
        foreach (ref var body in crowd)
            body.Agent.WritePlace(body.Place);
    }

    /// <summary>The more important one stays where it is; equals share the way.</summary>
    private static void PushApart(ref Body a, ref Body b)
    {
        var (aYields, bYields) = (a.YieldsTo(b), b.YieldsTo(a));
        if (!aYields && !bYields || MathF.Abs(a.Place.Y - b.Place.Y) > GroundScan.Headroom)
            return;
        var apart = (a.Place - b.Place) with { Y = 0f };
        var distance = apart.Length();
        var direction = distance > 1e-4f ? apart / distance : Vector3.UnitX;
        var push = direction * MathF.Max(0f, a.Radius + b.Radius - distance) * Firmness;
        if (aYields && bYields)
            push /= 2f;
        if (aYields)
            a.Place += push;
        if (bYields)
            b.Place -= push;
    }

    /// <summary>What pushing needs of an agent on the ground. Bodies lie side by side in memory, which agents do not.</summary>
    private struct Body(NavAgent agent)
    {
        public readonly NavAgent Agent = agent;
        public readonly float Radius = agent.Radius;
        public Vector3 Place = agent.Place;

        private readonly bool avoidsOthers = agent.AvoidsOthers;
        private readonly int priority = agent.Priority;

        public readonly bool YieldsTo(in Body other) => avoidsOthers && other.priority <= priority;
    }
}
