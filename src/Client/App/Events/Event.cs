using Engine;

namespace Zaro;

/// <summary>
/// Named events in two directions: in, to the host's own components, and out, from the network threads and to the scripts. Any thread can
/// fire events. Handlers are public methods, found by name. They are called when the main thread processes their direction. An event only
/// reaches the handlers that were registered when it was fired.
/// </summary>
public static class Event
{
    private static readonly PerGame<QueuedEventBus> InEvents = new(() => new QueuedEventBus("Event::processInEvents"));
    private static readonly PerGame<QueuedEventBus> OutEvents = new(() => new QueuedEventBus("Event::processOutEvents"));

    /// <summary>Returns false unless the object has exactly one public method with this name.</summary>
    public static bool registerIn(string eventName, object obj, string funcname) => InEvents.Value.Register(eventName, obj, funcname);

    public static bool registerOut(string eventName, object obj, string funcname) => OutEvents.Value.Register(eventName, obj, funcname);

    public static bool deregisterIn(string eventName, object obj, string funcname) => InEvents.Value.Deregister(eventName, obj, funcname);

    public static bool deregisterOut(string eventName, object obj, string funcname) => OutEvents.Value.Deregister(eventName, obj, funcname);

    /// <summary>Removes all handlers of an object.</summary>
    public static bool deregisterIn(object obj) => InEvents.Value.Deregister(obj);

    public static bool deregisterOut(object obj) => OutEvents.Value.Deregister(obj);

    public static bool hasRegisterIn(string eventName) => InEvents.Value.HasHandler(eventName);

    public static bool hasRegisterOut(string eventName) => OutEvents.Value.HasHandler(eventName);

    internal static int PendingOutEventCount => OutEvents.Value.PendingCount;

    public static void fireIn(string eventName, params object?[] args) => InEvents.Value.Fire(eventName, args);

    public static void fireOut(string eventName, params object?[] args) => OutEvents.Value.Fire(eventName, args);

    public static void fireAll(string eventName, params object?[] args)
    {
        fireIn(eventName, args);
        fireOut(eventName, args);
    }

    public static void processInEvents() => InEvents.Value.Process();

    public static void processOutEvents() => OutEvents.Value.Process();

    /// <summary>Holds back the out-events until <see cref="resume"/>.</summary>
    public static void pause() => OutEvents.Value.IsPaused = true;

    public static void resume() => OutEvents.Value.IsPaused = false;

    public static bool isPause() => OutEvents.Value.IsPaused;

    /// <summary>Discards all events that have not reached their handlers yet, and ends a pause.</summary>
    public static void clearFiredEvents()
    {
        InEvents.Value.ClearFired();
        OutEvents.Value.ClearFired();
    }

    /// <summary>Removes all handlers and events.</summary>
    public static void clear()
    {
        InEvents.Value.Clear();
        OutEvents.Value.Clear();
    }
}
