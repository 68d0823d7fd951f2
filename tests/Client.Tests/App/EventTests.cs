/*
 * Exercises two ways of passing events. The named bus queues calls when an event is fired and runs
 * them when the matching process method is called, with separate in and out queues; the id-based
 * manager calls its listeners directly from Send. Handlers record their calls in one static list,
 * which the assertions compare in order.
 */
using GameHost;
using Xunit;
using Event = Zaro.Event;

public sealed class EventTests : HeadlessGame
{
    private readonly Listener first = new("first");
    private readonly Listener second = new("second");

    private static List<string> Calls => Listener.Calls;

    /// <summary>
    /// The list is static while xUnit builds a new instance of this class for each test, so without
    /// clearing it the calls of an earlier test would be counted too.
    /// </summary>
    public EventTests() => Calls.Clear();

    [Fact]
    public void Events_reach_the_handlers_registered_when_they_were_fired()
    {
        // No handler is registered yet, so this event is lost rather than kept for later ones; no
        // "1" shows up in the calls.
        Event.fireIn("load", 1);
        Event.registerIn("load", first, nameof(Listener.OnLoad));
        Event.registerIn("load", second, nameof(Listener.OnLoad));
        // Registering the same handler again does not double its calls but moves it behind second,
        // hence "second 2" before "first 2".
        Event.registerIn("load", first, nameof(Listener.OnLoad));
        Event.fireIn("load", 2);
        Assert.True(Event.deregisterIn("load", second, nameof(Listener.OnLoad)));
        Assert.False(Event.deregisterIn("load", second, nameof(Listener.OnLoad)));
        // The calls for event 2 were fixed when it was fired, so they still run after this; event
        // 3 finds no handler.
        Event.deregisterIn(first);
        Event.fireIn("load", 3);
        Event.processInEvents();
        Assert.Equal(["second 2", "first 2"], Calls);
        // The name stays known even though both of its handlers are gone.
        Assert.True(Event.hasRegisterIn("load"));
        Assert.False(Event.hasRegisterIn("other"));
    }

    [Fact]
    public void Handlers_that_throw_or_mismatch_do_not_stop_the_next()
    {
        Assert.False(Event.registerOut("go", first, "NoSuchMethod"));
        Event.registerOut("go", first, nameof(Listener.Fail));
        // OnLoad takes one argument but the event carries two, so the call fails and is logged;
        // OnMove then still runs, with its integers converted to floats.
        Event.registerOut("go", first, nameof(Listener.OnLoad));
        Event.registerOut("go", second, nameof(Listener.OnMove));
        Event.fireOut("go", 5, 2);
        Event.processOutEvents();
        Assert.Equal(["second 5 2"], Calls);
        Assert.Collection(
            Logged,
            entry => Assert.Contains("not found method[NoSuchMethod]", entry.Text),
            entry => Assert.StartsWith("Event::processOutEvents: event=Fail\nSystem.InvalidOperationException: 5 2", entry.Text),
            entry => Assert.StartsWith("Event::processOutEvents: event=OnLoad\n", entry.Text));
    }

    [Fact]
    public void Out_events_are_held_back_while_the_bus_is_paused()
    {
        Event.registerOut("load", first, nameof(Listener.OnLoad));
        Event.pause();
        Event.fireOut("load", 1);
        Event.fireOut("load", 2);
        Event.processOutEvents();
        Assert.Empty(Calls);
        Event.resume();
        Event.processOutEvents();
        Assert.Equal(["first 1", "first 2"], Calls);
    }

    [Fact]
    public void Events_from_concurrent_threads_all_arrive()
    {
        Event.registerOut("load", first, nameof(Listener.OnLoad));
        var threads = Enumerable.Range(0, 8).Select(_ => Task.Run(() =>
        {
            for (var i = 0; i < 1000; i++)
                Event.fireOut("load", i);
        })).ToArray();
        // Events are drained while the tasks are still firing. The call after the loop is needed
        // for events queued between the last pass and the end of the tasks. Handlers run only on
        // this thread, so the plain list needs no lock.
        while (!Task.WhenAll(threads).IsCompleted)
            Event.processOutEvents();
        Event.processOutEvents();
        Assert.Equal(8000, Calls.Count);
    }

    [Fact]
    public void Messages_are_dispatched_by_id_and_payload_type()
    {
        EventManager.EventDelegate<string> listener = Calls.Add;
        EventManager.Instance.AddListener(10, listener);
        // A listener added twice is called twice and has to be removed twice: "a" arrives two
        // times, "c" once after one removal, "d" not at all. The integer payload and id 11 match
        // no listener.
        EventManager.Instance.AddListener(10, listener);
        EventManager.Instance.Send(10, "a");
        EventManager.Instance.Send(10, 5);
        EventManager.Instance.Send(11, "b");
        EventManager.Instance.RemoveListener(10, listener);
        EventManager.Instance.Send(10, "c");
        EventManager.Instance.RemoveListener(10, listener);
        EventManager.Instance.RemoveListener(10, listener);
        EventManager.Instance.Send(10, "d");
        Assert.Equal(["a", "a", "c"], Calls);
        Assert.Throws<ArgumentNullException>("e", () => EventManager.Instance.Send<string>(10, null!));
    }

    public sealed class Listener(string name)
    {
        public static readonly List<string> Calls = [];

        public void OnLoad(int step) => Calls.Add($"{name} {step}");

        /// <summary>Called with an integer, which must be converted to a float.</summary>
        public void OnMove(float x, float z) => Calls.Add($"{name} {x} {z}");

        public void Fail(int x, int z) => throw new InvalidOperationException($"{x} {z}");
    }
}
