namespace Engine;

/// <summary>
/// The game's clock, advanced by the game loop. Inside a fixed step <see cref="Delta"/> and <see cref="Now"/> give the step's time, so that
/// code there behaves the same at any frame rate.
/// </summary>
public static class Time
{
    /// <summary>Length of a fixed step in seconds of game time.</summary>
    public const float FixedStep = 0.02f;

    /// <summary>
    /// Maximum real time in seconds by which one frame advances the game. After a longer frame the game does not catch up.
    /// </summary>
    private const double MaxFrameSeconds = 0.1;

    private static double gameTime;
    private static double realTime;
    private static double unsimulatedTime;
    private static float frameDelta;

    /// <summary>Speed of game time: 1 is normal, 0 is paused, 20 skips through a battle.</summary>
    public static float Scale { get; set => field = Math.Max(0f, value); } = 1f;

    /// <summary>Game time in seconds since the last frame. Inside a fixed step it is the duration of the step.</summary>
    public static float Delta => InStep ? FixedStep : frameDelta;

    /// <summary>Seconds of real time since the last frame.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Seconds of game time since the start of the game.</summary>
    public static float Now => (float)PreciseNow;

    /// <summary>Seconds of real time since the start of the game, pauses included.</summary>
    public static float RealNow => (float)realTime;

    public static long Frames { get; private set; }

    /// <summary>Number of fixed steps that have begun since the start of the game.</summary>
    public static long Steps { get; private set; }

    public static bool InStep { get; private set; }

    /// <summary>Game time in seconds that has passed since the last fixed step, and that the next steps will simulate.</summary>
    internal static float SinceStep => (float)unsimulatedTime;

    /// <summary>Game time in seconds at the current fixed step, or at the last one between two steps.</summary>
    internal static double StepTime => Steps * (double)FixedStep;

    internal static double PreciseNow => InStep ? StepTime : gameTime;

    internal static double PreciseRealNow => realTime;

    /// <summary>
    /// Converts a delay in seconds to a number of fixed steps, rounded up. The rounding error of single precision counts, and can add a
    /// step: 0.1 s is 6 steps, 0.5 s is 26, 1 s is 51.
    /// </summary>
    public static int StepsFor(float seconds)
    {
        var steps = (int)(seconds / FixedStep);
        return seconds % FixedStep > 0f ? steps + 1 : steps;
    }

    internal static void Reset()
    {
        gameTime = 0;
        realTime = 0;
        unsimulatedTime = 0;
        frameDelta = 0f;
        RealDelta = 0f;
        Scale = 1f;
        Frames = 0;
        Steps = 0;
        InStep = false;
    }

    internal static void BeginFrame(double realSeconds)
    {
        Frames++;
        realTime += realSeconds;
        RealDelta = (float)realSeconds;
        var scaled = Math.Min(realSeconds, MaxFrameSeconds) * Scale;
        gameTime += scaled;
        unsimulatedTime += scaled;
        frameDelta = (float)scaled;
    }

    /// <summary>Begins the next fixed step and returns true, or returns false if none is due in this frame any more.</summary>
    internal static bool TryBeginStep()
    {
        if (unsimulatedTime < FixedStep || Scale == 0f)
            return false;
        unsimulatedTime -= FixedStep;
        Steps++;
        InStep = true;
        return true;
    }

    internal static void EndStep() => InStep = false;
}
