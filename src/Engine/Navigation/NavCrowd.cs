using System.Numerics;

namespace Engine;

/// <summary>Moves all agents: lets them walk, pushes them apart, and keeps them on the ground.</summary>
internal sealed class NavCrowd
{
    /// <summary>The part of an overlap that one step takes back; less than all, so that a dense crowd comes to rest.</summary>
    private const float Firmness = 0.5f;

    private readonly List<NavAgent> agents = [];
    private readonly List<NavAgent> walking = [];
    private readonly CircleGrid circles = new();
    private readonly List<(int A, int B)> overlaps = [];

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.Remove(agent);

    public void RunStep()
    {
        circles.Clear();
        walking.Clear();
        foreach (var agent in agents)
        {
            if (!agent.TakePlace())
                continue;
            agent.WalkUntil(Time.FixedStep);
            walking.Add(agent);
            circles.Add(agent.Place, agent.Radius);
        }
        circles.Sort();
        circles.FindOverlaps(overlaps);
        foreach (var (a, b) in overlaps)
            PushApart(walking[a], walking[b]);
        foreach (var agent in walking)
            agent.WritePlace();
    }

    /// <summary>
    /// Between two fixed steps those with a way go on by the time that has passed, so that they move evenly at any frame rate.
    /// </summary>
    public void RunFrame()
    {
        foreach (var agent in agents)
        {
            if (!agent.IsWalking || !agent.TakePlace())
                continue;
            agent.WalkUntil(Time.SinceStep);
            agent.WritePlace();
        }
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
