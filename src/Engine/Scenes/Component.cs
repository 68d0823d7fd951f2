using System.Collections;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A piece of behaviour on a scene object. The loop calls only the hooks that a class overrides.
/// A hook that fails is logged and stops nothing but itself.
/// </summary>
public abstract class Component : EngineObject
{
    private bool enabled = true;
    private bool created;
    private bool isListed;
    private List<Routine>? running;

    /// <summary>The object this component sits on.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>A disabled component gets no hook; its routines go on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            UpdateRunning();
        }
    }

    /// <summary>Enabled, on an active object, and created: the loop visits it.</summary>
    public bool IsRunning { get; private set; }

    internal List<Routine> Running => running ??= [];

    internal bool HasRunFirstFrame { get; set; }

    /// <summary>Starts a routine of this component. Its body runs at once, inside this call, up to its first wait.</summary>
    public Routine StartRoutine(IEnumerator body, [CallerArgumentExpression(nameof(body))] string name = "") =>
        Game.Current.Routines.Start(this, body, name);

    /// <summary>Stops a routine; harmless when it is none or has ended.</summary>
    public void StopRoutine(Routine? routine)
    {
        if (routine is not null)
            Game.Current.Routines.Stop(routine);
    }

    /// <summary>Stops all routines of this component that were started from the method of this name.</summary>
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
    /// Calls <paramref name="method"/> after <paramref name="delay"/> seconds of game time, and then again every
    /// <paramref name="interval"/> seconds if that is above 0. Goes on while the object is inactive and after a
    /// failure; several schedules add up.
    /// </summary>
    public void Schedule(Action method, float delay, float interval = 0f) =>
        Game.Current.Routines.Start(this, RunSchedule(method, delay, interval), method.Method.Name, survivesInactive: true);

    /// <summary>Ends every schedule of <paramref name="method"/>.</summary>
    public void CancelSchedule(Action method) => StopRoutines(method.Method.Name);

    /// <summary>Ends what an object's deactivation ends: every routine but the schedules.</summary>
    internal void StopInactiveRoutines()
    {
        if (running is not { Count: > 0 })
            return;
        foreach (var routine in CollectionSnapshot.Create(running))
            if (!routine.SurvivesInactive)
                StopRoutine(routine);
    }

    /// <summary>The class and the object, as the log names them.</summary>
    public string Describe() => $"{GetType().Name} on \"{Owner?.Name}\"";

    /// <summary>Runs inside the call that adds the component; the component can already be found on its object.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>Runs once, before the first step or frame hook.</summary>
    protected internal virtual void OnFirstFrame() { }

    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnFrame() { }

    /// <summary>Runs after all frame hooks, routines and animations of the frame.</summary>
    protected internal virtual void OnLateFrame() { }

    protected internal virtual void OnEnabled() { }

    protected internal virtual void OnDisabled() { }

    /// <summary>Runs at the end of the step or frame in which the component was destroyed, also when its object was never active.</summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>Runs after the routines of a fixed step; the time of clips goes on.</summary>
    internal virtual void OnAnimationStep() { }

    /// <summary>Runs after the routines of the frame; the engine's own components move what is seen.</summary>
    internal virtual void OnAnimate() { }

    /// <summary>Runs after all animations and tweens of the frame, for what follows them.</summary>
    internal virtual void OnEffects() { }

    internal void Create()
    {
        Guard(nameof(OnCreate), static c => c.OnCreate());
        created = true;
        UpdateRunning();
    }

    /// <summary>Takes in a change of the enabled flag, the object's activity or the component's life.</summary>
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

    /// <summary>Runs the last hooks, once, whether the component was destroyed by itself or with its object.</summary>
    internal void RunLastHooks()
    {
        if (!Owner.Detach(this))
            return;
        UpdateRunning();
        StopAllRoutines();
        Guard(nameof(OnDestroyed), static c => c.OnDestroyed());
    }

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

    /// <summary>Counts from the time a call was due, not from the frame in which it came, so that a beat does not fall behind.</summary>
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
