namespace Engine;

/// <summary>
/// Plays the clips of the model on its object, as the <see cref="Controller"/> directs. Without a controller every clip is a looping state,
/// and the first one plays. Time and events advance in the fixed step, whether or not the model is visible; frames only pose the model. Add
/// it after the <see cref="ModelRenderer"/>.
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

    /// <summary>Playback speed: 1 is normal, 0 is paused.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>Whether animations play in real time, also while the game is paused: for cut-scenes and models in the interface.</summary>
    public bool InRealTime { get; set; }

    /// <summary>All animation clips of the model; empty without a model.</summary>
    public IReadOnlyList<AnimationClip> Clips => Model?.Clips ?? [];

    /// <summary>
    /// Name of the state that the animator is in; empty without a model. Without a controller each clip is a state of the same name.
    /// </summary>
    public string CurrentState { get; private set; } = "";

    /// <summary>The clip that the current state plays; its name may differ from the state's. Null without a model.</summary>
    public AnimationClip? CurrentClip => clip;

    private bool Loops => state?.Loops ?? Controller is null;

    private Model? Model => Owner.Get<ModelRenderer>()?.Model;

    /// <summary>Enters a state at once, and restarts it if it is the current one. Ignored if the model has no clip for it.</summary>
    public void Play(string name)
    {
        if (TryEnter(name))
            valuesChanged = false;
    }

    /// <summary>Applies the current pose immediately instead of in the next frame.</summary>
    public void Refresh()
    {
        if (clip is not null)
            poser?.ApplyPose(clip, time);
    }

    public int GetInt(string parameter) => values.GetValueOrDefault(parameter);

    /// <summary>Sets a parameter of the controller. Unknown parameters are ignored.</summary>
    public void SetInt(string parameter, int value)
    {
        if (Controller?.Parameters.ContainsKey(parameter) != true || GetInt(parameter) == value)
            return;
        values[parameter] = value;
        valuesChanged = true;
    }

    public bool GetBool(string parameter) => GetInt(parameter) != 0;

    public void SetBool(string parameter, bool value) => SetInt(parameter, value ? 1 : 0);

    /// <summary>Sets a trigger: a parameter of the controller that is reset automatically as soon as a transition has used it.</summary>
    public void SetTrigger(string parameter) => SetInt(parameter, 1);

    protected internal override void OnCreate()
    {
        if (Owner.Get<ModelRenderer>() is not { Model: { Clips: [var first, ..] } } figure)
            return;
        poser = new ModelPoser(figure);
        Play(Controller?.Start ?? first.Name);
        Refresh();
    }

    /// <summary>
    /// If the object has become inactive, resets all parameters and returns to the start
    /// state, so that a pooled figure starts from the beginning when it is reused.
    /// </summary>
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

    /// <summary>
    /// Calls the methods of all clip events that are due from one time up to but not including another, in seconds of the
    /// clip. Stops and returns false as soon as one of them makes the animator enter a state, or disables or destroys it.
    /// </summary>
    private bool SendEvents(float from, float to)
    {
        var startedPlay = playCount;
        foreach (var due in clip!.Events)
        {
            if (due.Time < from || due.Time >= to)
                continue;
            AnimationEventDispatcher.Send(Owner, due);
            if (startedPlay != playCount || !IsRunning)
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
        var start = next is { StartsAtRandomTime: true } ? found.Length * RandomSource.Cosmetic.NextFraction() : 0f;
        CurrentState = name;
        state = next;
        clip = found;
        time = start;
        hasEnded = false;
        playCount++;
        poser!.BeginFade(Controller?.Fade ?? 0f);
        return true;
    }
}
