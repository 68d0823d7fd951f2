using System.Collections;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A method that is spread over frames or fixed steps; the handle by which it is stopped or waited for.</summary>
public sealed class Routine
{
    private readonly IEnumerator body;
    private List<Routine>? waiting;

    internal Routine(Component owner, IEnumerator body, string call, uint number, bool survivesInactive) =>
        (Owner, this.body, Call, Number, SurvivesInactive) = (owner, body, call, number, survivesInactive);

    /// <summary>Finished, failed or stopped.</summary>
    public bool IsDone { get; private set; }

    /// <summary>The call that made its body, as it stands in the source.</summary>
    internal string Call { get; }

    /// <summary>"Walk(3)" and "this.Walk()" are both "Walk".</summary>
    internal ReadOnlySpan<char> Name
    {
        get
        {
            var method = Call.IndexOf('(') is var end and >= 0 ? Call.AsSpan(0, end) : Call;
            return method[(method.LastIndexOf('.') + 1)..];
        }
    }

    internal Component Owner { get; }

    /// <summary>Counts the starts; routines that are due together run in this order.</summary>
    internal uint Number { get; }

    internal bool SurvivesInactive { get; }

    /// <summary>The body it has handed on to and waits for; it ends with this one.</summary>
    internal Routine? Nested { get; set; }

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
        catch (Exception exception)
        {
            Log.Failure($"routine {Name} of {Owner.Describe()}", exception);
        }
        wait = null;
        return false;
    }

    /// <summary>Ends it, if it has not ended before, and gives those that waited for that.</summary>
    internal ReadOnlySpan<Routine> End()
    {
        if (IsDone)
            return [];
        IsDone = true;
        Owner.Running.Remove(this);
        return CollectionsMarshal.AsSpan(waiting);
    }
}
