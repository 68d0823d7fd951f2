using System.Collections;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A coroutine: a method that runs over several frames or fixed steps. The object is the handle to stop it or to wait for its end.
/// </summary>
public sealed class Routine
{
    private readonly IEnumerator body;
    private List<Routine>? waiting;

    internal Routine(Component owner, IEnumerator body, string call, uint number, bool survivesInactive)
    {
        Owner = owner;
        this.body = body;
        Call = call;
        StartNumber = number;
        SurvivesInactive = survivesInactive;
        Context = RoutineContext.Current;
    }

    /// <summary>Whether the coroutine has ended: it has finished, thrown an exception or been stopped.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Source text of the call that created the body, such as "Walk(3)".</summary>
    internal string Call { get; }

    /// <summary>Name of the method in <see cref="Call"/>: both "Walk(3)" and "this.Walk()" give "Walk".</summary>
    internal ReadOnlySpan<char> Name
    {
        get
        {
            var method = Call.IndexOf('(') is var end and >= 0 ? Call.AsSpan(0, end) : Call;
            return method[(method.LastIndexOf('.') + 1)..];
        }
    }

    internal Component Owner { get; }

    /// <summary>
    /// Number of this coroutine in the order in which all were started. Those that are due at the same time resume in this order.
    /// </summary>
    internal uint StartNumber { get; }

    internal bool SurvivesInactive { get; }

    /// <summary>The <see cref="RoutineContext"/> in which the coroutine was started.</summary>
    internal object? Context { get; }

    /// <summary>The inner coroutine that this one has started and is waiting for. It is stopped together with this one.</summary>
    internal Routine? Nested { get; set; }

    /// <summary>Other coroutines that are waiting for the end of this one.</summary>
    internal List<Routine> Waiting => waiting ??= [];

    /// <summary>
    /// Runs the body up to its next wait, and returns true with what it waits for. False if the body has ended or thrown an exception,
    /// which is logged.
    /// </summary>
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

    /// <summary>
    /// Marks the coroutine as done. Returns the coroutines that were waiting for its end, which the caller must resume; none if it was
    /// already done.
    /// </summary>
    internal ReadOnlySpan<Routine> End()
    {
        if (IsDone)
            return [];
        IsDone = true;
        Owner.Running.Remove(this);
        return CollectionsMarshal.AsSpan(waiting);
    }
}
