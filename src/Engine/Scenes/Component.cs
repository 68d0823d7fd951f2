using System.Collections;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A piece of behaviour on a scene object. The game loop calls only the hooks that a class overrides. An exception in a hook is logged and
/// does not affect other hooks.
/// </summary>
public abstract class Component : EngineObject
{
    private bool enabled = true;
    private bool created;
    private bool isListed;
    private List<Routine>? running;

    /// <summary>The object that this component belongs to.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>Whether the component is switched on. A disabled component gets no hook calls; its coroutines continue.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            UpdateRunning();
        }
    }

    /// <summary>Whether the game loop calls this component's hooks: it is created and enabled, and its object is active.</summary>
    public bool IsRunning { get; private set; }

    internal List<Routine> Running => running ??= [];

    internal bool HasRunFirstFrame { get; set; }

    /// <summary>
    /// Starts a coroutine that belongs to this component, and returns its handle. The body runs at once,
    /// inside this call, up to its first wait. If the object is inactive, logs an error and does not start it.
    /// </summary>
    public Routine StartRoutine(IEnumerator body, [CallerArgumentExpression(nameof(body))] string name = "") =>
        Game.Current.Routines.Start(this, body, name);

    /// <summary>Stops a coroutine of this component. Does nothing if it has already finished or is null.</summary>
    public void StopRoutine(Routine? routine)
    {
        if (routine is not null)
            Game.Current.Routines.Stop(routine);
    }

    /// <summary>
    /// Stops all coroutines of this component whose body was created by the method with this name, and all schedules of that method.
    /// </summary>
    public void StopRoutines(string name)
    {
        foreach (var routine in CollectionSnapshot.Create(Running))
            if (routine.Name.SequenceEqual(name))
                StopRoutine(routine);
    }

    public void StopAllRoutines()
    {
        if (running is not { Count: > 0 })
            return;
        foreach (var routine in CollectionSnapshot.Create(running))
            StopRoutine(routine);
    }

    /// <summary>
    /// Calls a method after a delay and, if <paramref name="interval"/> is above 0, again and again at this
    /// interval, both in seconds of game time. Without a delay the first call happens at once. Calls continue
    /// while the object is inactive and after an exception. Scheduling a method again adds a second schedule.
    /// </summary>
    public void Schedule(Action method, float delay, float interval = 0f) =>
        Game.Current.Routines.Start(this, RunSchedule(method, delay, interval), method.Method.Name, survivesInactive: true);

    /// <summary>Cancels every schedule of <paramref name="method"/>, which is identified by its name.</summary>
    public void CancelSchedule(Action method) => StopRoutines(method.Method.Name);

    /// <summary>Stops the coroutines of this component because its object has become inactive. Its schedules continue.</summary>
    internal void StopInactiveRoutines()
    {
        if (running is not { Count: > 0 })
            return;
        foreach (var routine in CollectionSnapshot.Create(running))
            if (!routine.SurvivesInactive)
                StopRoutine(routine);
    }

    /// <summary>Returns the component's class and the name of its object, for log entries.</summary>
    public string Describe() => $"{GetType().Name} on \"{Owner?.Name}\"";

    /// <summary>First hook of a component. Runs inside the call that adds it; the component can already be found on its object.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>
    /// Runs once, when the component is active for the first time, before its first call of <see cref="OnFixedStep"/> and OnFrame.
    /// </summary>
    protected internal virtual void OnFirstFrame() { }

    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnFrame() { }

    /// <summary>Runs once per frame, after the frame hooks, coroutines and animations of all objects.</summary>
    protected internal virtual void OnLateFrame() { }

    protected internal virtual void OnEnabled() { }

    protected internal virtual void OnDisabled() { }

    /// <summary>
    /// Last hook of a component. Runs at the end of the step or frame in which it was destroyed, or at
    /// once after <see cref="SceneObjectRegistry.DestroyNow"/>, even if its object was never active.
    /// </summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>Runs in every fixed step after the coroutines. Engine components advance the time of animations here.</summary>
    internal virtual void OnAnimationStep() { }

    /// <summary>Runs in every frame after the coroutines. Engine components move the visible parts of animated models here.</summary>
    internal virtual void OnAnimate() { }

    /// <summary>
    /// Runs in every frame after all animations and tweens. Engine components update effects here that follow
    /// moving objects, such as trails.
    /// </summary>
    internal virtual void OnEffects() { }

    internal void Create()
    {
        Guard(nameof(OnCreate), static c => c.OnCreate());
        created = true;
        UpdateRunning();
    }

    /// <summary>
    /// Recalculates <see cref="IsRunning"/>. If it has changed, calls <see cref="OnEnabled"/> or <see cref="OnDisabled"/>.
    /// </summary>
    internal void UpdateRunning()
    {
        var running = created && enabled && !IsDestroyed && Owner.ActiveInScene;
        if (running == IsRunning)
            return;
        IsRunning = running;
        if (!running)
        {
            Guard(nameof(OnDisabled), static c => c.OnDisabled());
            return;
        }
        if (!isListed)
            Game.Current.Hooks.Add(this);
        isListed = true;
        if (!HasRunFirstFrame)
            Game.Current.Hooks.QueueFirstFrame(this);
        Guard(nameof(OnEnabled), static c => c.OnEnabled());
    }

    /// <summary>
    /// Removes the component from its object, stops its coroutines and calls its last hooks: <see cref="OnDisabled"/>
    /// if it was running, and <see cref="OnDestroyed"/>. Does nothing if the component was already removed.
    /// </summary>
    internal void RunDestroyHooks()
    {
        if (!Owner.Detach(this))
            return;
        UpdateRunning();
        StopAllRoutines();
        Guard(nameof(OnDestroyed), static c => c.OnDestroyed());
    }

    /// <summary>Calls a hook and logs its exceptions.</summary>
    private void Guard(string name, Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception exception)
        {
            Log.Failure($"{name} of {Describe()}", exception);
        }
    }

    /// <summary>
    /// Body of the coroutine behind a schedule. Each call is due one interval after the time when the previous one was due, not when it
    /// ran, so that the schedule does not drift.
    /// </summary>
    private IEnumerator RunSchedule(Action method, float delay, float interval)
    {
        var (due, name) = (Time.StepTime + delay, method.Method.Name);
        Action<Component> call = _ => method();
        if (delay > 0f)
            yield return Wait.Seconds(delay);
        Guard(name, call);
        while (interval > 0f)
        {
            due += interval;
            yield return Wait.Seconds((float)(due - Time.StepTime));
            Guard(name, call);
        }
    }
}
