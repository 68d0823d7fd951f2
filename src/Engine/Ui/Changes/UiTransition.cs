namespace Engine;

/// <summary>One property of one object on its way during a transition. Without <paramref name="From"/> it starts where it stands.</summary>
internal readonly record struct UiTransitionStep(
    UiObject Target, UiProperty Property, float Start, float Seconds, Ease Ease, UiValue? From, UiValue To)
{
    public float End => Start + Seconds;
}

/// <summary>A timeline of a component, described by its package. It runs in real time.</summary>
public sealed class UiTransition : IUiAnimated
{
    private readonly UiComponent owner;
    private readonly UiTransitionStep[] steps;
    private readonly UiValue[] origins;
    private readonly (float At, string Name)[] markers;
    private readonly float length;
    private Action? completed;
    private float time;
    private int timesLeft;

    internal UiTransition(string name, UiComponent owner, UiTransitionStep[] steps, (float At, string Name)[] marks)
    {
        (Name, this.owner, this.steps, this.markers) = (name, owner, steps, marks);
        origins = new UiValue[steps.Length];
        length = Math.Max(steps.Max(s => (float?)s.End) ?? 0f, marks.Max(m => (float?)m.At) ?? 0f);
    }

    public string Name { get; }

    public bool IsPlaying { get; private set; }

    /// <summary>Called with the name of each mark that the transition passes.</summary>
    public Action<string>? MarkPassed { get; set; }

    /// <summary>Plays it from the start, for ever when <paramref name="times"/> is 0. The first values are set at once.</summary>
    public void Play(Action? completed = null, int times = 1, float delay = 0f)
    {
        (this.completed, timesLeft, time) = (completed, times, -delay);
        IsPlaying = true;
        ApplySteps(float.NegativeInfinity);
        Game.Current.Ui.Animate(this);
    }

    /// <summary>Leaves everything where it is, or completes the transition at once.</summary>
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

    bool IUiAnimated.Advance(float seconds)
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

    /// <summary>Does what lies between the time before and now.</summary>
    private void ApplySteps(float before)
    {
        for (var i = 0; i < steps.Length; i++)
        {
            var step = steps[i];
            if (time < step.Start || before >= step.End)
                continue;
            if (before < step.Start)
                origins[i] = step.From ?? step.Property.Get(step.Target);
            var t = step.Seconds > 0f ? Math.Min(1f, (time - step.Start) / step.Seconds) : 1f;
            step.Property.Set(step.Target, UiValue.Interpolate(origins[i], step.To, step.Ease.At(t)));
        }
        foreach (var (at, name) in markers)
            if (before < at && time >= at)
                MarkPassed.Call(name, owner);
    }
}
