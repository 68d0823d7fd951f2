namespace Engine;

/// <summary>
/// The game's one random source. With the same seed and the same calls it gives the same numbers,
/// so that a battle can be repeated step by step.
/// </summary>
public sealed class RandomSource(int seed)
{
    private Random source = new(seed);

    /// <summary>For what only pleases the eye. The game's own numbers then come out the same whether or not anything is drawn.</summary>
    public static RandomSource Cosmetic { get; } = new(1);

    public void Reseed(int newSeed) => source = new Random(newSeed);

    /// <summary>
    /// A whole number from <paramref name="min"/> up to, not including, <paramref name="max"/>; <paramref name="min"/> when they are equal.
    /// </summary>
    public int Range(int min, int max) => max >= min ? source.Next(min, max) : source.Next(max, min);

    /// <summary>A number from <paramref name="min"/> to <paramref name="max"/>, both possible.</summary>
    public float Range(float min, float max) => min + (max - min) * NextFraction();

    /// <summary>A number from 0 to 1, both possible.</summary>
    public float NextFraction() => source.Next(0, (1 << 24) + 1) / (float)(1 << 24);
}
