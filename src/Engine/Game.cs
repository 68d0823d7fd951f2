namespace Engine;

/// <summary>
/// The running game. A window, a test or a benchmark makes one and calls <see cref="Frame"/>; nothing in it
/// knows which of them does. One game runs at a time, and only its main thread may touch it.
/// </summary>
public sealed class Game : IDisposable
{
    public Game(int seed = 0)
    {
        if (Running is not null)
            throw new InvalidOperationException("Another game is still running; dispose of it first.");
        Running = this;
        Time.Reset();
        Preferences.Reset();
        Input.Reset();
        Random = new RandomSource(seed);
        Ui = new UiRoot();
    }

    /// <summary>Raised when all that moves in a frame has moved, for what follows it on the screen.</summary>
    public event Action? FrameMoved;

    /// <summary>Raised in the place of the frame where it is drawn; a game without a window has nobody who listens.</summary>
    public event Action? Drawing;

    public static Game Current => Running ?? throw new InvalidOperationException("No game is running.");

    /// <summary>The running game, or none; for what may also be called before or after it.</summary>
    public static Game? Running { get; private set; }

    public Application Application { get; } = new();

    public RandomSource Random { get; }

    public SceneTree Objects { get; } = new();

    public SceneLoader Scenes { get; } = new();

    public SceneRenderList RenderList { get; } = new();

    public Physics Physics { get; } = new();

    public Navigation Navigation { get; } = new();

    public BehaviourScheduler Behaviours { get; } = new();

    public Tweens Tweens { get; } = new();

    public Timers Timers { get; } = new();

    /// <summary>The interface. It is made with the game, and asks for the running game itself.</summary>
    public UiRoot Ui { get; }

    public SoundSystem Sound { get; } = new();

    internal Hooks Hooks { get; } = new();

    internal RoutineScheduler Routines { get; } = new();

    internal TransformInterpolation Interpolation { get; } = new();

    /// <summary>Runs one frame. The order of its lines is relied on all over the game.</summary>
    public void Frame(double realSeconds)
    {
        Time.BeginFrame(realSeconds);
        Input.BeginFrame();
        Ui.Run();
        Timers.Run();
        Sound.Advance(Time.RealDelta);
        Scenes.ActivateLoaded();
        Hooks.RunFirstFrames();
        while (Time.TryBeginStep())
            Step();
        Navigation.RunFrame();
        Hooks.RunFrames();
        Routines.RunFrame();
        Hooks.RunAnimations();
        Tweens.Run();
        Interpolation.Show();
        Hooks.RunEffects();
        Hooks.RunLateFrames();
        FrameMoved?.Invoke();
        Drawing?.Invoke();
        Interpolation.RestoreTransforms();
        Routines.RunEndOfFrame();
        Objects.RemoveDestroyed();
        Preferences.Save();
    }

    /// <summary>Runs frames of one fixed step each, as many as it takes for <paramref name="count"/> steps.</summary>
    public void RunSteps(int count)
    {
        for (var target = Time.Steps + count; Time.Steps < target;)
            Frame(Time.FixedStep / Math.Max(Time.Scale, 1e-3f));
    }

    public void Dispose()
    {
        Application.ReportQuit();
        Objects.DestroySceneObjects();
        foreach (var root in Objects.Roots.ToArray())
            Objects.DestroyNow(root);
        Scenes.CloseAll();
        Bundle.CloseAll();
        Preferences.Save();
        Running = null;
    }

    /// <summary>All that can change the outcome of a battle happens here, and so does not depend on the frames around it.</summary>
    private void Step()
    {
        Interpolation.BeginStep();
        Hooks.RunSteps();
        Navigation.RunStep();
        Routines.RunStep();
        Hooks.RunAnimationSteps();
        Routines.RunEndOfStep();
        Objects.RemoveDestroyed();
        Hooks.RunFirstFrames();
        Time.EndStep();
    }
}
