using SafeType;

namespace Bench;

/// <summary>What the client's framework costs.</summary>
internal static class FrameworkSuite
{
    private static int kept;

    public static void Run() => Measure.Milliseconds("safe_numbers_ms", SafeNumbers);

    /// <summary>A million operations, as the skills of a battle do them: half with whole numbers, half with broken ones.</summary>
    private static void SafeNumbers()
    {
        SafeInt whole = 1;
        SafeFloat broken = 1f;
        for (var i = 0; i < 250_000; i++)
        {
            whole += i;
            whole /= 3;
            broken *= 1.5f;
            broken -= whole;
        }
        kept = whole + (int)broken.v;
    }
}
