namespace Engine;

/// <summary>
/// A random number generator that can be repeated: the same seed and the same calls give the same numbers, and so the same battle.
/// </summary>
public sealed class RandomSource(int seed)
{
    private Random source = new(seed);

    /// <summary>
    /// Random numbers for visuals and sounds only. What is drawn or heard then does not affect the game's own random numbers.
    /// </summary>
    public static RandomSource Cosmetic { get; } = new(1);

    public void Reseed(int newSeed) => source = new Random(newSeed);

    /// <summary>
    /// An integer from <paramref name="min"/> up to but not including <paramref name="max"/>; <paramref name="min"/> if both are equal.
    /// </summary>
    public int Range(int min, int max) => max >= min ? source.Next(min, max) : source.Next(max, min);

    /// <summary>A number from <paramref name="min"/> to <paramref name="max"/>, both inclusive.</summary>
    public float Range(float min, float max) => min + (max - min) * NextFraction();

    /// <summary>A number from 0 to 1, both inclusive.</summary>
    public float NextFraction() => source.Next(0, (1 << 24) + 1) / (float)(1 << 24);
}
