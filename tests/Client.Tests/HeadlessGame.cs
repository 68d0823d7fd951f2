using Engine;

/// <summary>A game without a window, with the scene object that carries the managers. Tests derive from it and step it.</summary>
public abstract class HeadlessGame : IDisposable
{
    protected HeadlessGame()
    {
        Host = new SceneObject("GameManager") { SurvivesSceneLoads = true };
        Log.Written += OnLogged;
    }

    protected Game Game { get; } = Restart();

    protected SceneObject Host { get; }

    /// <summary>What the game logged so far.</summary>
    protected List<LogEntry> Logged { get; } = [];

    public virtual void Dispose()
    {
        Log.Written -= OnLogged;
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Frames of one fixed step each.</summary>
    protected void Frames(int count) => Game.RunSteps(count);

    /// <inheritdoc cref="RealTime.RunUntil"/>
    protected static void FramesUntil(Func<bool> condition) => RealTime.RunUntil(condition);

    /// <summary>A test that fails in its set-up leaves its game behind.</summary>
    private static Game Restart()
    {
        Game.Running?.Dispose();
        return new Game();
    }

    private void OnLogged(LogEntry entry)
    {
        lock (Logged)
            Logged.Add(entry);
    }
}
