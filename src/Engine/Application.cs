namespace Engine;

/// <summary>
/// What the system does with the program. The window reports it between two frames, and so do tests; whoever must know
/// listens. A listener that fails is logged.
/// </summary>
public sealed class Application
{
    /// <summary>The player left the game (true), which then stands still, or came back to it (false).</summary>
    public event Action<bool>? Paused;

    /// <summary>The system asks every program to give up what it can do without.</summary>
    public event Action? MemoryLow;

    /// <summary>The game ends; all its objects are still there.</summary>
    public event Action? Quitting;

    /// <summary>Somebody asked for the end: the window closes after this frame.</summary>
    public bool IsQuitWanted { get; private set; }

    public void Quit() => IsQuitWanted = true;

    public void ReportPause(bool paused) => Tell(() => Paused?.Invoke(paused));

    public void ReportMemoryLow() => Tell(() => MemoryLow?.Invoke());

    internal void ReportQuit() => Tell(() => Quitting?.Invoke());

    private static void Tell(Action listeners)
    {
        try
        {
            listeners();
        }
        catch (Exception failure)
        {
            Log.Failure("application event", failure);
        }
    }
}
