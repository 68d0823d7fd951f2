/*
 * Checks the ways work moves between threads: LoomManager runs background jobs and queues actions
 * for the main thread, Runloop runs observers on the main thread, and ThreadManager handles
 * download events. Queued work runs only when a test advances frames, so nothing is expected in
 * the results before that.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class ThreadTests : HeadlessGame
{
    private readonly List<string> ran = [];

    [Fact]
    public void At_most_eight_jobs_run_in_parallel()
    {
        var loom = Facade.AddManager<LoomManager>(ManagerName.Loom);
        using var gate = new SemaphoreSlim(0);
        for (var i = 0; i < 8; i++)
            loom.RunAsync(gate.Wait);
        // All eight slots are held by jobs waiting at the gate, so this call itself blocks; it
        // runs in a task to keep the test from hanging.
        var ninth = Task.Run(() => loom.RunAsync(() => throw new InvalidOperationException("swallowed")));
        Assert.False(ninth.Wait(50));
        gate.Release();
        ninth.Wait();
        gate.Release(7);
        // Eight more jobs fit only if every slot was given back, including that of the job that
        // threw. A lost slot would block this loop.
        for (var i = 0; i < 8; i++)
            loom.RunAsync(gate.Wait);
        gate.Release(8);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Queued_actions_run_in_order_despite_exceptions()
    {
        var loom = Facade.AddManager<LoomManager>(ManagerName.Loom);
        loom.QueueOnMainThread(() => ran.Add("late"), 0.1f);
        loom.QueueOnMainThread(() => ran.Add("later"), 0.1f);
        loom.QueueOnMainThread(() => ran.Add("latest"), 0.5f);
        Task.Run(() =>
        {
            loom.QueueOnMainThread(() => throw new InvalidOperationException("broken"));
            // An action queued while the queue is being worked off waits for the next frame, so
            // "now" runs first.
            loom.QueueOnMainThread(() => loom.QueueOnMainThread(() => ran.Add("next frame")));
            loom.QueueOnMainThread(() => ran.Add("now"));
        }).Wait();
        Frames(1);
        Assert.Equal(["now"], ran);
        // With time scaled to zero a frame brings delayed actions no closer, but those without
        // delay still run.
        Time.Scale = 0f;
        Game.Frame(1.0);
        Assert.Equal(["now", "next frame"], ran);
        Time.Scale = 1f;
        // Six frames must cover the delay of 0.1 but not that of 0.5; equal delays keep the order
        // of queuing.
        Frames(6);
        Assert.Equal(["now", "next frame", "late", "later"], ran);
        Assert.Contains("broken", Assert.Single(Logged).Text);
    }

    [Fact]
    public void Main_thread_queue_accepts_work_before_start_and_none_after_shutdown()
    {
        Task.Run(() => Runloop.Add(new Work(ran) { Then = new Work(ran) })).Wait();
        var runloop = Runloop.Instance();
        Assert.Same(Host, runloop.Owner.Parent);
        Frames(1);
        // The observer added during Operate runs in the same frame, unlike actions queued on the
        // loom.
        Assert.Equal(["ran", "ran"], ran);
        Game.Objects.DestroyNow(runloop.Owner);
        // After the run loop is destroyed, adding is silently ignored and Create gives null.
        Runloop.Add(new Work(ran));
        Assert.Null(Runloop.Create<Pooled>());
    }

    [Fact]
    public void Observers_created_by_the_queue_are_pooled()
    {
        Runloop.Instance();
        var first = Runloop.Create<Pooled>()!;
        Runloop.Add(first);
        Runloop.Add(new Pooled());
        Frames(1);
        // Only an observer obtained from Create is handed out again after it has run, reset once;
        // a second request finds the pool empty and makes a new one.
        Assert.Same(first, Runloop.Create<Pooled>());
        Assert.NotSame(first, Runloop.Create<Pooled>());
        Assert.Equal(1, first.Resets);
    }

    [Fact]
    public void Downloads_report_speed_and_then_the_file()
    {
        using var server = new WebStub(path => path == "/file" ? "hello"u8.ToArray() : null);
        var file = Path.GetTempFileName();
        var threads = Facade.AddManager<ThreadManager>(ManagerName.Thread);
        var received = new List<NotiData>();
        threads.AddEvent(new ThreadEvent("unknown"), received.Add);
        threads.AddEvent(new ThreadEvent(NotiConst.UPDATE_DOWNLOAD, server.Address + "/none", file), received.Add);
        threads.AddEvent(new ThreadEvent(NotiConst.UPDATE_DOWNLOAD, server.Address + "/file", file), received.Add);
        threads.AddEvent(new ThreadEvent(NotiConst.UPDATE_EXTRACT, 1, 2), received.Add);
        // Events are handled in order, so the null result marks the end of the last one, and the
        // downloaded file stands just before it. Contains relies on NotiData comparing by value.
        FramesUntil(() => received.Contains(new NotiData(NotiConst.UPDATE_DOWNLOAD, null)));
        Assert.Equal(LogLevel.Error, Logged[0].Level);
        Assert.EndsWith(" kb/s", (string)received[0].evParam!);
        Assert.Equal(new NotiData(NotiConst.UPDATE_DOWNLOAD, file), received[^2]);
        Assert.Equal("hello", File.ReadAllText(file));
        File.Delete(file);
    }

    private sealed class Work(List<string> ran) : RunloopObserver
    {
        public RunloopObserver? Then { get; init; }

        public override void Operate()
        {
            ran.Add("ran");
            if (Then is not null)
                Runloop.Add(Then);
        }
    }

    private sealed class Pooled : RunloopObserver
    {
        public int Resets { get; private set; }

        public override void Reset() => Resets++;
    }
}
