using Engine;

/// <summary>A game without a window, with the scene object that carries the managers. Tests derive from it and step it.</summary>
public abstract class HeadlessGame : IDisposable
{
    protected HeadlessGame()
    {
        Host = new SceneObject("GameManager") { IsKept = true };
        Log.Written += OnLogged;
    }

    protected Game Game { get; } = StartAnew();

    protected SceneObject Host { get; }

    /// <summary>What the game logged so far.</summary>
    protected List<LogLine> Logged { get; } = [];

    public virtual void Dispose()
    {
        Log.Written -= OnLogged;
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Frames of one fixed step each.</summary>
    protected void Frames(int count) => Game.RunSteps(count);

    /// <inheritdoc cref="RealTime.Until"/>
    protected static void FramesUntil(Func<bool> condition) => RealTime.Until(condition);

    /// <summary>A test that fails in its set-up leaves its game behind.</summary>
    private static Game StartAnew()
    {
        Game.Running?.Dispose();
        return new Game();
    }

    private void OnLogged(LogLine line)
    {
        lock (Logged)
            Logged.Add(line);
    }
}
