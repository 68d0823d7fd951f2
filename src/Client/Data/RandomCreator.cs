using Engine;

namespace GameHost;

/// <summary>Reproducible random numbers for scripts: L'Ecuyer's combined Tausworthe generator LFSR113, with four seeds.</summary>
public sealed class RandomCreator
{
    private static readonly PerGame<RandomCreator> Current = new(() => new RandomCreator());

    private ulong z1 = 5;
    private ulong z2 = 13;
    private ulong z3 = 29;
    private ulong z4 = 137;

    public static RandomCreator Instance => Current.Value;

    public void SetStartSeed(ulong _z1, ulong _z2, ulong _z3, ulong _z4)
    {
        z1 = _z1;
        z2 = _z2;
        z3 = _z3;
        z4 = _z4;
    }

    /// <summary>Returns a random number from 0 to <paramref name="ulMax"/> − 1. For 0 it returns 0 and keeps the state.</summary>
    public int GetRandom(uint ulMax) => ulMax == 0 ? 0 : (int)(Next() % ulMax);

    public ulong GetZ1() => z1;

    public ulong GetZ2() => z2;

    public ulong GetZ3() => z3;

    public ulong GetZ4() => z4;

    private uint Next()
    {
        z1 = Step((uint)z1, 1, 6, 13, 18);
        z2 = Step((uint)z2, 3, 2, 27, 2);
        z3 = Step((uint)z3, 4, 13, 21, 7);
        z4 = Step((uint)z4, 7, 3, 12, 13);
        return (uint)(z1 ^ z2 ^ z3 ^ z4);

        static uint Step(uint z, int clearedBits, int inner, int right, int left) =>
            ((z & (uint.MaxValue << clearedBits)) << left) ^ (((z << inner) ^ z) >> right);
    }
}
