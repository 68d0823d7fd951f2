using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Displays the figures of a crowd farther apart than they are, mostly sideways to the camera, because a figure is wider than its collider
/// and the camera looks from low. The offset of a figure changes only while it walks: one that stands would seem to slide.
/// </summary>
internal sealed class CrowdSpacing
{
    /// <summary>Distance at which two figures need no more room, in multiples of the sum of their radii.</summary>
    private const float Reach = 2.5f;

    /// <summary>Strength with which two figures at the same place push each other apart. 1 moves each by the maximum offset.</summary>
    private const float Strength = 2f;

    /// <summary>
    /// Weight of the sideways part of the distance between two figures, relative to the part along the camera's view. Figures that stand
    /// behind each other then move aside; moving farther apart would not show more of them.
    /// </summary>
    private const float SidewaysWeight = 6f;

    /// <summary>
    /// Distance that a figure walks while its offset adapts to its neighbours. Since they adapt to it too, all would tremble if this were
    /// much shorter.
    /// </summary>
    private const float AdaptingDistance = 2f;

    private readonly List<VisualSpacing> figures = [];
    private readonly List<Body> bodies = [];
    private readonly CollisionCircles groundCircles = new();
    private readonly BroadPhase broadPhase = new();
    private readonly OverlapPairBuffer neighbours = new();

    public void Add(VisualSpacing figure) => figures.Add(figure);

    public void Remove(VisualSpacing figure) => figures.RemoveReference(figure);

    public void Show()
    {
        bodies.Clear();
        groundCircles.Clear();
        if (figures.Count == 0 || Camera.Main is not { } camera)
            return;
        CollectBodies(camera.LayerMask);
        broadPhase.Fill(groundCircles);
        broadPhase.FindOverlaps(neighbours);
        var eye = camera.Owner.Position.ToGround();
        var crowd = CollectionsMarshal.AsSpan(bodies);
        for (var i = 0; i < neighbours.Count; i++)
            PushApart(ref crowd[neighbours[i].A], ref crowd[neighbours[i].B], eye);
        foreach (ref var body in crowd)
            body.Figure.Show(body.Walked > 0f ? body.NextOffset() : body.Figure.Offset);
    }

    /// <summary>Restores the true positions after drawing, except for those that a late-frame hook has changed.</summary>
    public void RestorePositions()
    {
        foreach (ref var body in CollectionsMarshal.AsSpan(bodies))
            body.Figure.RestorePosition();
    }

    private void CollectBodies(int visibleLayers)
    {
        foreach (var figure in figures)
        {
            if ((visibleLayers & (1 << figure.Owner.Layer)) == 0)
            {
                figure.Forget();
                continue;
            }
            var (position, walked) = figure.Follow();
            var body = new Body(figure, position + figure.Offset, walked, figure.Radius * Reach);
            if (body.Reach > 0f)
                groundCircles.Add(bodies.Count, body.Position, body.Reach);
            bodies.Add(body);
        }
    }

    private static void PushApart(ref Body a, ref Body b, Vector2 eye)
    {
        var apart = a.Position - b.Position;
        var sight = a.Position - eye;
        var depth = sight * (Vector2.Dot(apart, sight) / MathF.Max(sight.LengthSquared(), 1f));
        var direction = depth + (apart - depth) * SidewaysWeight;
        var length = direction.Length();
        var push = length > 1e-4f ? direction * ((1f - apart.Length() / (a.Reach + b.Reach)) / length) : Vector2.UnitX;
        a.Push += push;
        b.Push -= push;
    }

    /// <summary>A visible figure in the current frame.</summary>
    private struct Body(VisualSpacing figure, Vector2 position, float walked, float reach)
    {
        public readonly VisualSpacing Figure = figure;
        public readonly Vector2 Position = position;
        public readonly float Walked = walked;
        public readonly float Reach = reach;
        public Vector2 Push;

        public readonly Vector2 NextOffset()
        {
            var push = Push * Strength;
            var goal = push * (VisualSpacing.MaxOffset / MathF.Max(push.Length(), 1f));
            return Vector2.Lerp(Figure.Offset, goal, MathF.Min(1f, Walked / AdaptingDistance));
        }
    }
}
