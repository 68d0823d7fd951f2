namespace ResManager;

/// <summary>Resources that are loaded together in the background.</summary>
/// <param name="name">Chosen by the caller; several tasks can share it.</param>
/// <param name="isDone">Polled until everything is loaded.</param>
/// <param name="doneCall">Called once when everything is loaded.</param>
internal sealed class LoadAsyncTask(string name, Func<bool> isDone, Action? doneCall)
{
    public string name { get; } = name;

    public Func<bool> IsDone { get; } = isDone;

    /// <summary>Suppresses the callback.</summary>
    public bool isStop { get; set; }

    /// <summary>Releases the bundles that the task has retained.</summary>
    public Action? Release { get; init; }

    public void Finish()
    {
        Release?.Invoke();
        if (!isStop)
            doneCall?.Invoke();
    }
}
