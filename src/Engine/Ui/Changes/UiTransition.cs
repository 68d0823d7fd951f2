namespace Engine;

/// <summary>
/// Animation of one property of one object within a transition. Without <paramref name="From"/> it starts from the current value.
/// </summary>
internal readonly record struct UiTransitionStep(
    UiObject Target, UiPropertyDescriptor Property, float Start, float Seconds, Ease Ease, UiPropertyValue? From, UiPropertyValue To)
{
    public float End => Start + Seconds;
}

/// <summary>An animation timeline of a component, defined in its package. Runs in real time.</summary>
public sealed class UiTransition : IUiAnimation
{
    private readonly UiComponent owner;
    private readonly UiTransitionStep[] steps;
    private readonly UiPropertyValue[] origins;
    private readonly (float At, string Name)[] markers;
    private readonly float length;
    private Action? completed;
    private float time;
    private int timesLeft;

    internal UiTransition(string name, UiComponent owner, UiTransitionStep[] steps, (float At, string Name)[] marks)
    {
        Name = name;
        this.owner = owner;
        this.steps = steps;
        this.markers = marks;
        origins = new UiPropertyValue[steps.Length];
        length = Math.Max(steps.Max(s => (float?)s.End) ?? 0f, marks.Max(m => (float?)m.At) ?? 0f);
    }

    public string Name { get; }

    public bool IsPlaying { get; private set; }

    /// <summary>Called with the name of each mark that the transition passes.</summary>
    public Action<string>? MarkPassed { get; set; }

    /// <summary>
    /// Plays the transition from the start, forever if <paramref name="times"/> is 0. The initial values are applied at once.
    /// </summary>
    public void Play(Action? completed = null, int times = 1, float delay = 0f)
    {
        this.completed = completed;
        timesLeft = times;
        time = -delay;
        IsPlaying = true;
        ApplySteps(float.NegativeInfinity);
        Game.Current.Ui.Animate(this);
    }

    /// <summary>
    /// Stops the transition. If <paramref name="atEnd"/> is true, it first applies the final values, reports
    /// the remaining marks and calls the completion callback; otherwise the values stay as they are.
    /// </summary>
    public void Stop(bool atEnd = false)
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        if (!atEnd)
            return;
        var before = time;
        time = length;
        ApplySteps(before);
        completed.Call(owner);
    }

    bool IUiAnimation.Advance(float seconds)
    {
        if (!IsPlaying || !owner.Exists())
            return IsPlaying = false;
        var before = time;
        time += seconds;
        ApplySteps(before);
        if (!IsPlaying || time < length)
            return IsPlaying;
        if (timesLeft != 1)
        {
            timesLeft = Math.Max(0, timesLeft - 1);
            time = 0f;
            ApplySteps(float.NegativeInfinity);
            return true;
        }
        IsPlaying = false;
        completed.Call(owner);
        return IsPlaying;
    }

    /// <summary>Updates the animated properties to the current time, and reports the markers passed since the previous time.</summary>
    private void ApplySteps(float previousTime)
    {
        for (var i = 0; i < steps.Length; i++)
        {
            var step = steps[i];
            if (time < step.Start || previousTime >= step.End)
                continue;
            if (previousTime < step.Start)
                origins[i] = step.From ?? step.Property.Get(step.Target);
            var t = step.Seconds > 0f ? Math.Min(1f, (time - step.Start) / step.Seconds) : 1f;
            step.Property.Set(step.Target, UiPropertyValue.Interpolate(origins[i], step.To, step.Ease.At(t)));
        }
        foreach (var (at, name) in markers)
            if (previousTime < at && time >= at)
                MarkPassed.Call(name, owner);
    }
}
