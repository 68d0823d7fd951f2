using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>How things stand with a run against time.</summary>
public abstract class TimedRun
{
    private const int Finished = 1;

    public int baseId;

    /// <summary>The server's time in seconds; 0 while there is no run.</summary>
    public int startedTime;

    public int isFinished;

    private protected List<int> Killed { get; } = [];

    private bool IsRunning => startedTime != 0 && isFinished != Finished;

    /// <summary>Whether a monster of the run is on the floor at this time of the server.</summary>
    internal bool IsVisible(int node, TimedRunConfig run, double now) =>
        IsRunning && (double)startedTime + run.duration >= now && !Killed.Contains(node);

    internal void Read(JsonObject data)
    {
        (startedTime, isFinished) = (data.Required<int>("startedTime"), data.Required<int>("isFinished"));
        Killed.Clear();
        if (IsRunning)
            Killed.AddRange(ListTextParser.Ints(data.Required<string>("killedNodes")));
    }
}

public sealed class JailInfo : TimedRun
{
    public int floorId;

    public List<int> MapKilledJailNodeList => Killed;
}

public sealed class ClearInfo : TimedRun
{
    public List<int> MapKilledClearNodeList => Killed;
}
