namespace Engine;

/// <summary>
/// Events of the operating system that concern the whole program. The window reports them between two frames, and so do tests. An exception
/// in a listener is logged.
/// </summary>
public sealed class ApplicationLifecycle
{
    /// <summary>
    /// Raised with true when the player switches away from the game, which then stands still, and with false when the player returns.
    /// </summary>
    public event Action<bool>? Paused;

    /// <summary>Raised when the system runs short of memory: listeners should release what they can do without.</summary>
    public event Action? MemoryLow;

    /// <summary>Raised to show a web page to the player. The window then opens it in the web browser.</summary>
    public event Action<Uri>? PageRequested;

    /// <summary>Raised before the game ends, while all its objects still exist.</summary>
    public event Action? Quitting;

    /// <summary>Whether <see cref="Quit"/> was called: the window closes after this frame.</summary>
    public bool IsQuitRequested { get; private set; }

    /// <summary>Whether the game is shutting down. Code that runs during the shutdown should then create no new objects.</summary>
    public bool HasQuit { get; private set; }

    public void Quit() => IsQuitRequested = true;

    /// <summary>
    /// Shows a web page to the player in the web browser. Addresses come from servers, so anything but an absolute http or https address is
    /// logged and ignored.
    /// </summary>
    public void OpenPage(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https")
            Notify(() => PageRequested?.Invoke(page));
        else
            Log.Warning($"Web page not opened: \"{address}\" is not an absolute http or https address.");
    }

    public void ReportPause(bool paused) => Notify(() => Paused?.Invoke(paused));

    public void ReportMemoryLow() => Notify(() => MemoryLow?.Invoke());

    internal void ReportQuit()
    {
        HasQuit = true;
        Notify(() => Quitting?.Invoke());
    }

    private static void Notify(Action listeners)
    {
        try
        {
            listeners();
        }
        catch (Exception exception)
        {
            Log.Failure("application event", exception);
        }
    }
}
