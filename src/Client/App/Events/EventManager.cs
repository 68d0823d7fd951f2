using Engine;

namespace GameHost;

/// <summary>
/// Delivers messages to listeners by message id and payload type, immediately and in the order in which the listeners were added. An
/// exception in a listener stops the delivery and reaches the sender. Main thread only.
/// </summary>
public sealed class EventManager
{
    public delegate void EventDelegate<in T>(T e);

    private static readonly PerGame<EventManager> Current = new(() => new EventManager());

    private readonly Dictionary<(int Id, Type Payload), Delegate> listeners = [];

    public static EventManager Instance => Current.Value;

    public void AddListener<T>(int eventId, EventDelegate<T> listener)
    {
        var key = (eventId, typeof(T));
        listeners[key] = Delegate.Combine(listeners.GetValueOrDefault(key), listener);
    }

    /// <summary>Removes the listener once. If it was added several times, the last is removed.</summary>
    public void RemoveListener<T>(int eventId, EventDelegate<T> listener)
    {
        var key = (eventId, typeof(T));
        if (Delegate.Remove(listeners.GetValueOrDefault(key), listener) is { } rest)
            listeners[key] = rest;
        else
            listeners.Remove(key);
    }

    public void Send<T>(int eventId, T e)
    {
        ArgumentNullException.ThrowIfNull(e);
        if (this.listeners.TryGetValue((eventId, typeof(T)), out var listeners))
            ((EventDelegate<T>)listeners)(e);
    }
}
