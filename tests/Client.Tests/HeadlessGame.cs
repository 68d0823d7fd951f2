using Engine;

/// <summary>Base class for tests of a game without a window. It creates the scene object that holds the managers.</summary>
public abstract class HeadlessGame : IDisposable
{
    protected HeadlessGame()
    {
        Host = new SceneObject("GameManager") { SurvivesSceneLoads = true };
        Log.Written += OnLogged;
    }

    protected Game Game { get; } = Restart();

    protected SceneObject Host { get; }

    /// <summary>Everything that the game has logged so far.</summary>
    protected List<LogEntry> Logged { get; } = [];

    public virtual void Dispose()
    {
        Log.Written -= OnLogged;
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs frames of one fixed step each.</summary>
    protected void Frames(int count) => Game.RunSteps(count);

    /// <inheritdoc cref="RealTime.RunUntil"/>
    protected static void FramesUntil(Func<bool> condition) => RealTime.RunUntil(condition);

    /// <summary>Also closes the game of an earlier test whose set-up failed.</summary>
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
