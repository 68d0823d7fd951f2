namespace Engine;

/// <summary>
/// The running game. A window, a test or a benchmark creates one and calls <see cref="Frame"/>; nothing in the game depends on which of
/// them it is. Only one game runs at a time, and only its main thread may use it.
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

    /// <summary>
    /// Raised in every frame when everything has moved, just before drawing. For code that makes interface objects follow moving objects.
    /// </summary>
    public event Action? FrameUpdated;

    /// <summary>Raised in every frame when it is time to draw the scene and the interface. Only the window listens.</summary>
    public event Action? Drawing;

    public static Game Current => Running ?? throw new InvalidOperationException("No game is running.");

    /// <summary>The running game, or null; for code that can also run before or after a game.</summary>
    public static Game? Running { get; private set; }

    public ApplicationLifecycle Application { get; } = new();

    public RandomSource Random { get; }

    public SceneObjectRegistry Objects { get; } = new();

    public SceneLoader Scenes { get; } = new();

    public SceneRendererRegistry Rendering { get; } = new();

    public Physics Physics { get; } = new();

    public NavigationSystem Navigation { get; } = new();

    public BehaviourTreeScheduler Behaviours { get; } = new();

    public TweenRunner Tweens { get; } = new();

    public Timers Timers { get; } = new();

    /// <summary>Root of the user interface. It is created in the constructor because it needs <see cref="Current"/>.</summary>
    public UiRoot Ui { get; }

    public SoundSystem Sound { get; } = new();

    internal Hooks Hooks { get; } = new();

    internal RoutineScheduler Routines { get; } = new();

    internal TransformInterpolation Interpolation { get; } = new();

    /// <summary>
    /// Runs one frame, including all fixed steps that are due, for the real time that has passed since the last frame. Code all over the
    /// game relies on the order of the calls in this method.
    /// </summary>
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
        FrameUpdated?.Invoke();
        Drawing?.Invoke();
        Interpolation.RestoreTransforms();
        Routines.RunEndOfFrame();
        Objects.RemoveDestroyed();
        Preferences.Save();
    }

    /// <summary>
    /// Runs frames of one fixed step each until <paramref name="count"/> steps have run. While the game is paused, it runs frames without
    /// steps until one of them resumes the game.
    /// </summary>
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
        AssetBundle.CloseAll();
        Preferences.Save();
        Running = null;
    }

    /// <summary>Everything that can change the outcome of a battle happens here, and so does not depend on the frame rate.</summary>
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
