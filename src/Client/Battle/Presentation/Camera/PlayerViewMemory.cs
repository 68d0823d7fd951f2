using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Remembers which soldiers the player saw when he let go of the camera, and detects that his view no longer shows them. A close view of a
/// few fighters is therefore kept as long as they fight there.
/// </summary>
internal sealed class PlayerViewMemory
{
    /// <summary>The view has lost the soldiers if it shows fewer than this fraction of them.</summary>
    private const float MinFractionInView = 0.5f;

    /// <summary>The view has also lost them if their middle has moved by this fraction of the image's width or height.</summary>
    private const float MaxMovement = 0.25f;

    /// <summary>A view shows most of an army if at least this fraction of its soldiers is in it.</summary>
    private const float MostSoldiers = 0.75f;

    private readonly List<UnitRef> seen = new(512);
    private Vector2? middle;

    public void Remember(Camera camera, List<CUnit> soldiers)
    {
        var projection = new ScreenProjection(camera);
        seen.Clear();
        var sum = Vector3.Zero;
        foreach (var soldier in soldiers)
        {
            if (!IsInView(projection, soldier))
                continue;
            seen.Add(soldier);
            sum += soldier.Position;
        }
        middle = seen.Count > 0 ? ToImage(projection, sum / seen.Count) : null;
    }

    /// <summary>
    /// Returns whether the camera still shows what the player saw. False also if there was no soldier in view when he let go.
    /// </summary>
    public bool IsStillShown(Camera camera)
    {
        var projection = new ScreenProjection(camera);
        var living = 0;
        var inView = 0;
        var sum = Vector3.Zero;
        foreach (var reference in seen)
        {
            if (reference.Unit is not { } soldier || !BattleToolkits.IsFighting(soldier))
                continue;
            living++;
            sum += soldier.Position;
            inView += IsInView(projection, soldier) ? 1 : 0;
        }
        return inView >= seen.Count * MinFractionInView
            && ToImage(projection, sum / living) - middle is { } movement
            && MathF.Max(MathF.Abs(movement.X), MathF.Abs(movement.Y)) < MaxMovement;
    }

    /// <summary>Returns whether the camera shows most of each camp's soldiers, whether or not the player saw them before.</summary>
    public static bool ShowsMost(Camera camera, List<CUnit> soldiers)
    {
        var projection = new ScreenProjection(camera);
        return ShowsMostOf(CampIds.Self) && ShowsMostOf(CampIds.Enemy);

        bool ShowsMostOf(int camp)
        {
            var (all, inView) = (0, 0);
            foreach (var soldier in soldiers)
            {
                if (soldier.m_camp != camp)
                    continue;
                all++;
                inView += IsInView(projection, soldier) ? 1 : 0;
            }
            return inView >= all * MostSoldiers;
        }
    }

    /// <summary>Returns whether any of the given soldiers is still fighting, and in view.</summary>
    public static bool ShowsAny(Camera camera, IEnumerable<CUnit> soldiers)
    {
        var projection = new ScreenProjection(camera);
        return soldiers.Any(soldier => BattleToolkits.IsFighting(soldier) && IsInView(projection, soldier));
    }

    private static bool IsInView(in ScreenProjection projection, CUnit soldier) =>
        ToImage(projection, soldier.Position + Vector3.UnitY * (soldier.m_height / 2f)) is { X: >= 0f and <= 1f, Y: >= 0f and <= 1f };

    /// <summary>Converts a point to fractions of the image's width and height; null if it is behind the camera.</summary>
    private static Vector2? ToImage(in ScreenProjection projection, Vector3 point) =>
        projection.ToScreen(point) is { Z: > 0f } pixel ? new Vector2(pixel.X / Screen.Width, pixel.Y / Screen.Height) : null;
}
