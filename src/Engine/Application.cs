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

    /// <summary>The game wants to show the player a page in the browser.</summary>
    public event Action<Uri>? PageOpened;

    /// <summary>The game ends; all its objects are still there.</summary>
    public event Action? Quitting;

    /// <summary>Somebody asked for the end: the window closes after this frame.</summary>
    public bool IsQuitWanted { get; private set; }

    /// <summary>The game is being taken down: nothing new should be made.</summary>
    public bool HasQuit { get; private set; }

    public void Quit() => IsQuitWanted = true;

    /// <summary>Opens a web page. Addresses come from servers, so anything but a full http or https address is left alone.</summary>
    public void OpenPage(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https")
            Notify(() => PageOpened?.Invoke(page));
        else
            Log.Warning($"\"{address}\" is no address of a web page.");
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
