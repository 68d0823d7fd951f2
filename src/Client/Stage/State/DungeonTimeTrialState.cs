using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>The player's progress in a time trial: when it started, and which of its monsters have been beaten.</summary>
public abstract class DungeonTimeTrialState
{
    private const int Finished = 1;

    public int baseId;

    /// <summary>Server time in seconds; 0 while no time trial is active.</summary>
    public int startedTime;

    public int isFinished;

    private protected List<int> Killed { get; } = [];

    private bool IsRunning => startedTime != 0 && isFinished != Finished;

    /// <summary>
    /// Whether a monster of the time trial is on the floor at the server time <paramref name="now"/>, in seconds: while the time trial
    /// runs, until the monster is beaten.
    /// </summary>
    internal bool IsVisible(int node, DungeonTimeTrialConfig trial, double now) =>
        IsRunning && (double)startedTime + trial.duration >= now && !Killed.Contains(node);

    internal void Read(JsonObject data)
    {
        (startedTime, isFinished) = (data.Required<int>("startedTime"), data.Required<int>("isFinished"));
        Killed.Clear();
        if (IsRunning)
            Killed.AddRange(CommaSeparatedListParser.Ints(data.Required<string>("killedNodes")));
    }
}
