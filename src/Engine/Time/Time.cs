namespace Engine;

/// <summary>
/// The game's time. The loop sets it, everything else reads it. Inside a fixed step <see cref="Delta"/> and
/// <see cref="Now"/> are those of the step, so that code in it comes out the same at any frame rate.
/// </summary>
public static class Time
{
    /// <summary>Length of a fixed step in seconds, whatever the time scale.</summary>
    public const float FixedStep = 0.02f;

    /// <summary>Longest real frame that is taken over into the game; a longer one slows the game down instead.</summary>
    private const double MaxFrameSeconds = 0.1;

    private static double gameTime;
    private static double realTime;
    private static double unsimulatedTime;
    private static float frameDelta;

    /// <summary>How fast game time runs: 1 normal, 0 paused, 20 to skip through a battle.</summary>
    public static float Scale { get; set => field = Math.Max(0f, value); } = 1f;

    /// <summary>Game time since the last frame, or the step length inside a fixed step.</summary>
    public static float Delta => InStep ? FixedStep : frameDelta;

    /// <summary>Real time since the last frame.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public static float Now => (float)PreciseNow;

    /// <summary>Seconds of real time since the start; goes on while the game is paused.</summary>
    public static float RealNow => (float)realTime;

    public static long Frames { get; private set; }

    /// <summary>Fixed steps begun so far.</summary>
    public static long Steps { get; private set; }

    public static bool InStep { get; private set; }

    /// <summary>Game time that has passed since the last fixed step was due.</summary>
    internal static float SinceStep => (float)unsimulatedTime;

    /// <summary>The game time of the latest fixed step.</summary>
    internal static double StepTime => Steps * (double)FixedStep;

    internal static double PreciseNow => InStep ? StepTime : gameTime;

    internal static double PreciseRealNow => realTime;

    /// <summary>
    /// How many fixed steps a delay in seconds takes. Counted in single precision and not rounded up:
    /// 0.1 s is 6 steps, 0.5 s is 26, 1 s is 51.
    /// </summary>
    public static int StepsFor(float seconds)
    {
        var steps = (int)(seconds / FixedStep);
        return seconds % FixedStep > 0f ? steps + 1 : steps;
    }

    internal static void Reset()
    {
        (gameTime, realTime, unsimulatedTime) = (0, 0, 0);
        (frameDelta, RealDelta, Scale) = (0f, 0f, 1f);
        (Frames, Steps, InStep) = (0, 0, false);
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

    /// <summary>Begins the next fixed step if one is due.</summary>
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
