using System.Collections;

namespace Engine;

/// <summary>A method that is spread over frames or fixed steps; the handle by which it is stopped or waited for.</summary>
public sealed class Routine
{
    private readonly IEnumerator body;
    private List<Routine>? waiting;

    internal Routine(Component owner, IEnumerator body, string name, uint number, bool survivesInactive) =>
        (Owner, this.body, Name, Number, SurvivesInactive) = (owner, body, name, number, survivesInactive);

    /// <summary>Finished, failed or stopped.</summary>
    public bool IsDone { get; private set; }

    public string Name { get; }

    internal Component Owner { get; }

    /// <summary>Counts the starts; routines that are due together run in this order.</summary>
    internal uint Number { get; }

    internal bool SurvivesInactive { get; }

    /// <summary>The body it has handed on to and waits for; it ends with this one.</summary>
    internal Routine? Inner { get; set; }

    /// <summary>Routines that wait for the end of this one.</summary>
    internal List<Routine> Waiting => waiting ??= [];

    /// <summary>Runs up to the next wait. False when the body has ended, which a failure also does.</summary>
    internal bool Advance(out object? wait)
    {
        try
        {
            if (body.MoveNext())
            {
                wait = body.Current;
                return true;
            }
        }
        catch (Exception failure)
        {
            Log.Failure($"routine {Name} of {Owner.Describe()}", failure);
        }
        wait = null;
        return false;
    }

    /// <summary>Ends it, if it has not ended before, and gives those that waited for that.</summary>
    internal IReadOnlyList<Routine> End()
    {
        if (IsDone)
            return [];
        IsDone = true;
        Owner.Running.Remove(this);
        return waiting ?? [];
    }
}
