namespace Engine;

/// <summary>
/// Moves the model on its object through the clips, as its controller says. Without a controller every clip is a state that loops,
/// beginning with the first. Time and events run on in the fixed step, whether or not anybody sees the model; a frame only poses it.
/// It must come after the model's renderer.
/// </summary>
public sealed class Animator : Component
{
    private readonly Dictionary<string, int> values = [];
    private AnimatorController.AnimatorState? state;
    private AnimationClip? clip;
    private ModelPoser? poser;
    private float time;
    private int playCount;
    private bool hasEnded;
    private bool valuesChanged;

    public AnimatorController? Controller { get; set; }

    /// <summary>1 is the pace of the clips, 0 stands still.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>Runs on while the game is paused: for cut-scenes and what stands in the interface.</summary>
    public bool InRealTime { get; set; }

    /// <summary>All clips of the model, with their names, lengths and events.</summary>
    public IReadOnlyList<AnimationClip> Clips => Model?.Clips ?? [];

    /// <summary>The state it is in; empty when there is no model.</summary>
    public string CurrentState { get; private set; } = "";

    /// <summary>The clip that this state plays, which may have another name.</summary>
    public AnimationClip? CurrentClip => clip;

    private bool Loops => state?.Loops ?? Controller is null;

    private Model? Model => Owner.Get<ModelRenderer>()?.Model;

    /// <summary>Goes to a state at once, also when it is in it already. A state that the model does not have changes nothing.</summary>
    public void Play(string name)
    {
        if (TryEnter(name))
            valuesChanged = false;
    }

    /// <summary>Moves the model to where the running clip is, without waiting for the next frame.</summary>
    public void Refresh()
    {
        if (clip is not null)
            poser?.ApplyPose(clip, time);
    }

    public int GetInt(string parameter) => values.GetValueOrDefault(parameter);

    /// <summary>Sets a parameter of the controller; one that it does not have is ignored.</summary>
    public void SetInt(string parameter, int value)
    {
        if (Controller?.Parameters.ContainsKey(parameter) != true || GetInt(parameter) == value)
            return;
        values[parameter] = value;
        valuesChanged = true;
    }

    public bool GetBool(string parameter) => GetInt(parameter) != 0;

    public void SetBool(string parameter, bool value) => SetInt(parameter, value ? 1 : 0);

    /// <summary>Sets a parameter that goes back by itself as soon as a transition has made use of it.</summary>
    public void SetTrigger(string parameter) => SetInt(parameter, 1);

    protected internal override void OnCreate()
    {
        if (Owner.Get<ModelRenderer>() is not { Model: { Clips: [var first, ..] } } figure)
            return;
        poser = new ModelPoser(figure);
        Play(Controller?.Start ?? first.Name);
        Refresh();
    }

    /// <summary>A figure that is put away comes back as it first came.</summary>
    protected internal override void OnDisabled()
    {
        if (Owner.ActiveInScene || poser is null || IsDestroyed)
            return;
        values.Clear();
        Play(Controller?.Start ?? Clips[0].Name);
    }

    internal override void OnAnimationStep()
    {
        if (clip is not null && !InRealTime)
            Advance(Speed * Time.FixedStep);
    }

    internal override void OnAnimate()
    {
        if (clip is null)
            return;
        var elapsed = Speed * (InRealTime ? Time.RealDelta : Time.Delta);
        if (InRealTime)
            Advance(elapsed);
        var shown = InRealTime ? time : time + Speed * Time.SinceStep;
        poser!.Update(clip, Loops ? shown % clip.Length : Math.Min(shown, clip.Length), elapsed);
    }

    private void Advance(float seconds)
    {
        if (valuesChanged)
            TryTransition();
        valuesChanged = false;
        while (seconds > 0f && !hasEnded)
        {
            var (from, left) = (time, clip!.Length - time);
            if (seconds < left)
            {
                time += seconds;
                SendEvents(from, time);
                return;
            }
            time = clip.Length;
            seconds -= left;
            if (!SendEvents(from, float.MaxValue))
                return;
            FinishClip();
        }
    }

    /// <summary>False when an event has played another state, or ended the animator's life.</summary>
    private bool SendEvents(float from, float to)
    {
        var play = playCount;
        foreach (var due in clip!.Events)
        {
            if (due.Time < from || due.Time >= to)
                continue;
            AnimationEventDispatcher.Send(Owner, due);
            if (play != playCount || !IsRunning)
                return false;
        }
        return true;
    }

    private void FinishClip()
    {
        if (state?.Then is { } next && TryEnter(next))
            return;
        if (Loops)
            time = 0f;
        else if (!TryTransition())
            hasEnded = true;
    }

    private bool TryTransition()
    {
        if (Controller?.FindTransition(CurrentState, state is { Stays: true }, values) is not { } transition || !TryEnter(transition.To))
            return false;
        foreach (var condition in transition.When)
            if (Controller.Parameters[condition.Parameter] == AnimatorParameterKind.Trigger)
                values[condition.Parameter] = 0;
        return true;
    }

    private bool TryEnter(string name)
    {
        var next = Controller?.FindState(name);
        if ((Model?.FindClip(name) ?? Model?.FindClip(next?.Clip ?? name)) is not { } found)
            return false;
        var start = next is { Anywhere: true } ? found.Length * RandomSource.Cosmetic.NextFraction() : 0f;
        (CurrentState, state, clip, time, hasEnded) = (name, next, found, start, false);
        playCount++;
        poser!.BeginFade(Controller?.Fade ?? 0f);
        return true;
    }
}
