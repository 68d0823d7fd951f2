using Engine;

namespace Zaro;

/// <summary>
/// Events by name, in two directions: in, to the host's own components, and out, from the network threads and to the
/// scripts. Any thread may fire. The handlers, public methods found by name, run when the main thread drains the
/// direction; an event goes to those that were registered when it was fired.
/// </summary>
public static class Event
{
    private static readonly PerGame<EventQueue> InEvents = new(() => new EventQueue("Event::processInEvents"));
    private static readonly PerGame<EventQueue> OutEvents = new(() => new EventQueue("Event::processOutEvents"));

    /// <summary>False when the object has no public method of this name.</summary>
    public static bool registerIn(string eventName, object obj, string funcname) => InEvents.Value.Register(eventName, obj, funcname);

    public static bool registerOut(string eventName, object obj, string funcname) => OutEvents.Value.Register(eventName, obj, funcname);

    public static bool deregisterIn(string eventName, object obj, string funcname) => InEvents.Value.Deregister(eventName, obj, funcname);

    public static bool deregisterOut(string eventName, object obj, string funcname) => OutEvents.Value.Deregister(eventName, obj, funcname);

    /// <summary>Removes all handlers of an object.</summary>
    public static bool deregisterIn(object obj) => InEvents.Value.Deregister(obj);

    public static bool deregisterOut(object obj) => OutEvents.Value.Deregister(obj);

    public static bool hasRegisterIn(string eventName) => InEvents.Value.HasHandler(eventName);

    public static bool hasRegisterOut(string eventName) => OutEvents.Value.HasHandler(eventName);

    internal static int WaitingOutEvents => OutEvents.Value.Waiting;

    public static void fireIn(string eventName, params object?[] args) => InEvents.Value.Fire(eventName, args);

    public static void fireOut(string eventName, params object?[] args) => OutEvents.Value.Fire(eventName, args);

    public static void fireAll(string eventName, params object?[] args)
    {
        fireIn(eventName, args);
        fireOut(eventName, args);
    }

    public static void processInEvents() => InEvents.Value.Process();

    public static void processOutEvents() => OutEvents.Value.Process();

    /// <summary>Keeps the out events back until <see cref="resume"/>.</summary>
    public static void pause() => OutEvents.Value.IsPaused = true;

    public static void resume() => OutEvents.Value.IsPaused = false;

    public static bool isPause() => OutEvents.Value.IsPaused;

    /// <summary>Drops every event that has not reached its handler yet, and ends a pause.</summary>
    public static void clearFiredEvents()
    {
        InEvents.Value.ClearFired();
        OutEvents.Value.ClearFired();
    }

    /// <summary>Forgets all handlers and events.</summary>
    public static void clear()
    {
        InEvents.Value.Clear();
        OutEvents.Value.Clear();
    }
}
