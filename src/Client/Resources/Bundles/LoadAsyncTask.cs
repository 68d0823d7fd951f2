namespace ResManager;

/// <summary>A group of resources that is loaded in the background.</summary>
/// <param name="name">Given by the caller; several tasks may share it.</param>
/// <param name="isDone">Whether everything is there.</param>
/// <param name="doneCall">Called once, when that is so.</param>
internal sealed class LoadAsyncTask(string name, Func<bool> isDone, Action? doneCall)
{
    public string name { get; } = name;

    public Func<bool> IsDone { get; } = isDone;

    /// <summary>Nobody waits for the end any more.</summary>
    public bool isStop { get; set; }

    /// <summary>Ends what the task itself needed.</summary>
    public Action? Release { get; init; }

    public void Finish()
    {
        Release?.Invoke();
        if (!isStop)
            doneCall?.Invoke();
    }
}
