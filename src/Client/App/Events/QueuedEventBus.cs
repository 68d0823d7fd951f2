using System.Reflection;
using Engine;

namespace Zaro;

/// <summary>
/// One direction of <see cref="Event"/>. The lock is not held while a handler runs, so handlers can fire events and register others.
/// </summary>
internal sealed class QueuedEventBus(string logName)
{
    private readonly Lock guard = new();
    private readonly Dictionary<string, List<RegisteredEventHandler>> handlers = [];
    private readonly Queue<(RegisteredEventHandler Handler, object?[] Args)> pending = [];
    private readonly Queue<(RegisteredEventHandler Handler, object?[] Args)> processing = [];

    /// <summary>While true, fired events are queued but not delivered to their handlers.</summary>
    public bool IsPaused { get; set; }

    /// <summary>
    /// Number of handler calls, one for each handler of each event, that have been queued since the last <see cref="Process"/>.
    /// </summary>
    public int PendingCount
    {
        get
        {
            lock (guard)
                return pending.Count;
        }
    }

    public bool Register(string eventName, object target, string methodName)
    {
        Deregister(eventName, target, methodName);
        if (FindMethod(target.GetType(), methodName) is not { } method)
        {
            Log.Info($"Event::register: {target} not found method[{methodName}]");
            return false;
        }
        lock (guard)
        {
            if (!handlers.TryGetValue(eventName, out var list))
                handlers[eventName] = list = [];
            list.Add(new RegisteredEventHandler(target, methodName, MethodInvoker.Create(method)));
        }
        return true;
    }

    public bool Deregister(string eventName, object target, string methodName)
    {
        lock (guard)
        {
            if (!handlers.TryGetValue(eventName, out var list))
                return false;
            var index = list.FindIndex(h => h.Target == target && h.MethodName == methodName);
            if (index >= 0)
                list.RemoveAt(index);
            return index >= 0;
        }
    }

    public bool Deregister(object target)
    {
        lock (guard)
            foreach (var list in handlers.Values)
                list.RemoveAll(h => h.Target == target);
        return true;
    }

    public bool HasHandler(string eventName)
    {
        lock (guard)
            return handlers.ContainsKey(eventName);
    }

    public void Fire(string eventName, object?[] args)
    {
        lock (guard)
            if (handlers.TryGetValue(eventName, out var list))
                foreach (var handler in list)
                    pending.Enqueue((handler, args));
    }

    /// <summary>
    /// Delivers all events that have been fired so far to their handlers, or keeps them for a later call while <see cref="IsPaused"/> is
    /// true. Events that are fired by these handlers are delivered by the next call.
    /// </summary>
    public void Process()
    {
        lock (guard)
            while (pending.TryDequeue(out var taken))
                processing.Enqueue(taken);
        while (!IsPaused && processing.TryDequeue(out var next))
            Invoke(next.Handler, next.Args);
    }

    public void ClearFired()
    {
        lock (guard)
            pending.Clear();
        processing.Clear();
        IsPaused = false;
    }

    public void Clear()
    {
        lock (guard)
            handlers.Clear();
        ClearFired();
    }

    private void Invoke(RegisteredEventHandler handler, object?[] args)
    {
        try
        {
            handler.Method.Invoke(handler.Target, args.AsSpan());
        }
        catch (Exception exception)
        {
            Log.Error($"{logName}: event={handler.MethodName}\n{exception}");
        }
    }

    /// <summary>
    /// Finds the public method that handles an event, by its name. Null if there is none of this name, or if it has overloads.
    /// </summary>
    private static MethodInfo? FindMethod(Type type, string name)
    {
        var found = type.GetMember(name, MemberTypes.Method, BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static);
        return found.Length == 1 ? (MethodInfo)found[0] : null;
    }

    private sealed record RegisteredEventHandler(object Target, string MethodName, MethodInvoker Method);
}
