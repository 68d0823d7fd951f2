using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Keeps apart what is written over different soldiers. A blow on a whole troop shows a few numbers that can be read, and the bars
/// tell the rest; of leaders who call out their skills side by side, the first is heard.
/// </summary>
/// <param name="width">The ground that a text covers beside its soldier.</param>
/// <param name="depth">The same behind him: from above, a line of text hides several ranks.</param>
/// <param name="seconds">After so long it has risen out of the way, or faded.</param>
internal sealed class Spacing(float width, float depth, float seconds)
{
    private static readonly PerGame<Spacing> OfNumbers = new(() => new Spacing(width: 4f, depth: 4.5f, seconds: 0.6f));
    private static readonly PerGame<Spacing> OfCaptions = new(() => new Spacing(width: 10f, depth: 3.5f, seconds: 1.5f));

    private readonly Queue<(SceneObject Over, Vector3 Place, float Until)> shown = new(32);

    public static Spacing Numbers => OfNumbers.Value;

    public static Spacing Captions => OfCaptions.Value;

    /// <summary>Takes the room for a text over <paramref name="figure"/>. False when another's text is in it.</summary>
    public bool Claim(SceneObject figure)
    {
        while (shown.TryPeek(out var oldest) && oldest.Until <= Time.Now)
            shown.Dequeue();
        var place = figure.Position;
        foreach (var text in shown)
        {
            if (text.Over != figure && MathF.Abs(text.Place.X - place.X) < width && MathF.Abs(text.Place.Z - place.Z) < depth)
                return false;
        }
        shown.Enqueue((figure, place, Time.Now + seconds));
        return true;
    }
}
