using System.Numerics;

namespace Engine;

/// <summary>Moves all agents: lets them walk, pushes them apart, and keeps them on the ground.</summary>
internal sealed class NavCrowd
{
    /// <summary>The part of an overlap that one step takes back; less than all, so that a dense crowd comes to rest.</summary>
    private const float Firmness = 0.5f;

    private readonly List<NavAgent> agents = [];
    private readonly Circles circles = new();
    private readonly List<(int A, int B)> overlaps = [];

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.Remove(agent);

    public void RunStep()
    {
        foreach (var agent in agents)
            if (agent.TakePlace())
                agent.WalkOn();
        SortFromLeft();
        circles.Clear();
        for (var i = 0; i < agents.Count; i++)
            if (agents[i] is { IsOnGround: true } agent)
                circles.Add(i, agent.Place.OnGround(), agent.Radius);
        circles.FindOverlaps(overlaps);
        foreach (var (a, b) in overlaps)
            PushApart(agents[a], agents[b]);
        for (var i = 0; i < circles.Count; i++)
            agents[circles[i]].WritePlace();
    }

    /// <summary>They are nearly in order from the step before, which makes sorting by insertion the quickest.</summary>
    private void SortFromLeft()
    {
        for (var i = 1; i < agents.Count; i++)
            for (var at = i; at > 0 && LeftOf(agents[at]) < LeftOf(agents[at - 1]); at--)
                (agents[at], agents[at - 1]) = (agents[at - 1], agents[at]);

        static float LeftOf(NavAgent agent) => agent.Place.X - agent.Radius;
    }

    /// <summary>The more important one stays where it is; equals share the way.</summary>
    private static void PushApart(NavAgent a, NavAgent b)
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
}
