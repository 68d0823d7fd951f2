namespace Engine;

/// <summary>
/// A random number generator that can be repeated: the same seed and the same calls give the same numbers, and so the same battle.
/// </summary>
public sealed class RandomSource(int seed)
{
    private Random source = new(seed);

    /// <summary>
    /// Separate source of random numbers for visuals and sounds. Using it does not change the game's own random numbers, on which the
    /// outcome of a battle depends.
    /// </summary>
    public static RandomSource Cosmetic { get; } = new(1);

    public void Reseed(int newSeed) => source = new Random(newSeed);

    /// <summary>
    /// Returns a random integer from the lower limit up to but not including the upper one. If both are equal, returns that number.
    /// </summary>
    public int Range(int min, int max) => max >= min ? source.Next(min, max) : source.Next(max, min);

    /// <summary>Returns a random number between two limits, both included.</summary>
    public float Range(float min, float max) => min + (max - min) * NextFraction();

    /// <summary>Returns a random number between 0 and 1, both included.</summary>
    public float NextFraction() => source.Next(0, (1 << 24) + 1) / (float)(1 << 24);
}
