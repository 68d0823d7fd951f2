using System.Collections;

namespace Engine;

/// <summary>Holds the waiting coroutines and resumes each at its point in the frame or the fixed step.</summary>
internal sealed class RoutineScheduler
{
    private readonly PriorityQueue<Routine, ulong> steps = new();
    private readonly PriorityQueue<Routine, (double Due, uint Number)> seconds = new();
    private readonly PriorityQueue<Routine, (double Due, uint Number)> realSeconds = new();
    private readonly List<(Routine Routine, long Since)> nextFrame = [];
    private readonly List<Routine> endOfFrame = [];
    private readonly List<Routine> endOfStep = [];
    private readonly List<(Routine Routine, IWaitableOperation Operation)> operations = [];
    private readonly List<Routine> due = [];
    private uint startCount;

    public Routine Start(Component owner, IEnumerator body, string name, bool survivesInactive = false)
    {
        var routine = new Routine(owner, body, name, ++startCount, survivesInactive);
        if (!survivesInactive && !owner.Owner.ActiveInScene)
        {
            Log.Error($"routine {routine.Name} was not started: {owner.Describe()} is inactive");
            routine.End();
            return routine;
        }
        owner.Running.Add(routine);
        Resume(routine);
        return routine;
    }

    /// <summary>
    /// Stops a coroutine, and the inner one that it is waiting for. Coroutines that were waiting for either resume in the next fixed step
    /// or frame.
    /// </summary>
    public void Stop(Routine routine)
    {
        foreach (var other in routine.End())
            EnqueueForNextTick(other);
        if (routine.Nested is { IsDone: false } inner)
            Stop(inner);
    }

    public void RunStep()
    {
        while (steps.TryPeek(out var routine, out var order) && (long)(order >> 32) <= Time.Steps)
        {
            steps.Dequeue();
            Resume(routine);
        }
        CollectDue(seconds, Time.StepTime);
        RunDue();
    }

    public void RunEndOfStep() => RunAll(endOfStep);

    public void RunFrame()
    {
        CollectNextFrame();
        CollectDue(realSeconds, Time.PreciseRealNow);
        for (var i = operations.Count - 1; i >= 0; i--)
        {
            if (!operations[i].Operation.IsDone && !operations[i].Routine.IsDone)
                continue;
            due.Add(operations[i].Routine);
            operations.RemoveAt(i);
        }
        RunDue();
    }

    public void RunEndOfFrame() => RunAll(endOfFrame);

    private void RunAll(List<Routine> waiting)
    {
        due.AddRange(waiting);
        waiting.Clear();
        RunDue();
    }

    private void RunDue()
    {
        due.Sort(static (a, b) => a.StartNumber.CompareTo(b.StartNumber));
        foreach (var routine in due)
            Resume(routine);
        due.Clear();
    }

    /// <summary>
    /// Moves the coroutines that wait for this frame to the list of due ones.
    /// Those that only began to wait in this frame stay until the next.
    /// </summary>
    private void CollectNextFrame()
    {
        var kept = 0;
        for (var i = 0; i < nextFrame.Count; i++)
        {
            var entry = nextFrame[i];
            if (entry.Since < Time.Frames)
                due.Add(entry.Routine);
            else
                nextFrame[kept++] = entry;
        }
        nextFrame.RemoveRange(kept, nextFrame.Count - kept);
    }

    private void CollectDue(PriorityQueue<Routine, (double Due, uint Number)> queue, double now)
    {
        while (queue.TryPeek(out var routine, out var order) && order.Due <= now)
        {
            queue.Dequeue();
            due.Add(routine);
        }
    }

    private void Resume(Routine routine)
    {
        using var context = new RoutineContext(routine.Context);
        while (!routine.IsDone && !routine.Owner.IsDestroyed)
        {
            if (!routine.Advance(out var wait))
            {
                foreach (var other in routine.End())
                    Resume(other);
            }
            else if (!routine.IsDone && Enqueue(routine, wait))
            {
                return;
            }
        }
    }

    /// <summary>
    /// Makes a coroutine wait for the object that it has yielded. Returns false if there is nothing to wait for, so
    /// that it can continue at once.
    /// </summary>
    private bool Enqueue(Routine routine, object? wait)
    {
        switch (wait)
        {
            case null:
                nextFrame.Add((routine, Time.Frames));
                return true;
            case Wait known:
                return Enqueue(routine, known);
            case Routine other:
                return WaitForRoutine(routine, other);
            case IEnumerator inner:
                routine.Nested = Start(routine.Owner, inner, routine.Call, routine.SurvivesInactive);
                return WaitForRoutine(routine, routine.Nested);
            case IWaitableOperation { IsDone: true }:
                return false;
            case IWaitableOperation operation:
                operations.Add((routine, operation));
                return true;
            default:
                Log.Error($"routine {routine.Name} of {routine.Owner.Describe()} cannot wait for a {wait.GetType().Name}");
                Stop(routine);
                return true;
        }
    }

    private bool Enqueue(Routine routine, Wait wait)
    {
        switch (wait.Kind)
        {
            case Wait.WaitKind.NextFrame:
                nextFrame.Add((routine, Time.Frames));
                return true;
            case Wait.WaitKind.EndOfFrame:
                (Time.InStep ? endOfStep : endOfFrame).Add(routine);
                return true;
            case Wait.WaitKind.Steps when wait.Amount <= 0:
                return false;
            case Wait.WaitKind.Steps:
                steps.Enqueue(routine, ((ulong)(Time.Steps + (long)wait.Amount) << 32) | routine.StartNumber);
                return true;
            case var _ when wait.Amount <= 0:
                EnqueueForNextTick(routine);
                return true;
            case Wait.WaitKind.Seconds:
                seconds.Enqueue(routine, (Time.StepTime + wait.Amount, routine.StartNumber));
                return true;
            default:
                realSeconds.Enqueue(routine, (Time.PreciseRealNow + wait.Amount, routine.StartNumber));
                return true;
        }
    }

    /// <summary>Makes a coroutine wait for the next fixed step if called inside a step, or else for the next frame.</summary>
    private void EnqueueForNextTick(Routine routine) => Enqueue(routine, Time.InStep ? Wait.NextStep : Wait.NextFrame);

    /// <summary>
    /// Makes a coroutine wait for the end of another one. Returns false if that has already ended, so that there is nothing to wait for.
    /// </summary>
    private static bool WaitForRoutine(Routine routine, Routine other)
    {
        if (other.IsDone)
            return false;
        other.Waiting.Add(routine);
        return true;
    }
}
