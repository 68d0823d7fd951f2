using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Keeps the rising numbers of different soldiers apart. A blow on a whole troop shows a few that can be read, and the bars tell
/// the rest.
/// </summary>
internal sealed class NumberSpacing
{
    /// <summary>The ground that a number covers: from above, it hides more ranks behind it than files beside it.</summary>
    private const float Width = 4f, Depth = 4.5f;

    /// <summary>After so many seconds a number has risen out of the way, and fades.</summary>
    private const float Seconds = 0.6f;

    private static readonly PerGame<NumberSpacing> Current = new(() => new NumberSpacing());

    private readonly Queue<(SceneObject Over, Vector3 Place, float Until)> rising = new(32);

    public static NumberSpacing Instance => Current.Value;

    /// <summary>Takes the room for a number over <paramref name="figure"/>. False when another's number is in it.</summary>
    public bool Claim(SceneObject figure)
    {
        while (rising.TryPeek(out var oldest) && oldest.Until <= Time.Now)
            rising.Dequeue();
        var place = figure.Position;
        foreach (var number in rising)
        {
            if (number.Over != figure && MathF.Abs(number.Place.X - place.X) < Width && MathF.Abs(number.Place.Z - place.Z) < Depth)
                return false;
        }
        rising.Enqueue((figure, place, Time.Now + Seconds));
        return true;
    }
}
