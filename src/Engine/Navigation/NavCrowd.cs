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
    private readonly List<(int A, int B)> overlaps = [];

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.Remove(agent);

    public void RunStep()
    {
        bodies.Clear();
        foreach (var agent in agents)
        {
            if (agent.TakePlace())
                agent.WalkOn();
            bodies.Add(new Body(agent));
        }
        var crowd = CollectionsMarshal.AsSpan(bodies);
        SortFromLeft(crowd, CollectionsMarshal.AsSpan(agents));
        circles.Clear();
        for (var i = 0; i < crowd.Length; i++)
            if (crowd[i].IsOnGround)
                circles.Add(i, crowd[i].Place.OnGround(), crowd[i].Radius);
        circles.FindOverlaps(overlaps);
        foreach (var (a, b) in overlaps)
            PushApart(ref crowd[a], ref crowd[b]);
        for (var i = 0; i < crowd.Length; i++)
            if (crowd[i].IsOnGround)
                agents[i].WritePlace(crowd[i].Place);
    }

    /// <summary>They are nearly in order from the step before, which makes sorting by insertion the quickest.</summary>
    private static void SortFromLeft(Span<Body> crowd, Span<NavAgent> agents)
    {
        for (var i = 1; i < crowd.Length; i++)
        {
            var (body, agent, at) = (crowd[i], agents[i], i);
            for (; at > 0 && body.Left < crowd[at - 1].Left; at--)
                (crowd[at], agents[at]) = (crowd[at - 1], agents[at - 1]);
            if (at < i)
                (crowd[at], agents[at]) = (body, agent);
        }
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

    /// <summary>What pushing needs of an agent. Bodies lie side by side in memory, which agents do not.</summary>
    private struct Body(NavAgent agent)
    {
        public readonly float Radius = agent.Radius;
        public readonly bool IsOnGround = agent.IsOnGround;
        public Vector3 Place = agent.Place;

        private readonly bool avoidsOthers = agent.AvoidsOthers;
        private readonly int priority = agent.Priority;

        public readonly float Left => Place.X - Radius;

        public readonly bool YieldsTo(in Body other) => avoidsOthers && other.priority <= priority;
    }
}
