namespace Engine;

public enum AnimatorParameterKind { Int, Bool, Trigger }

/// <summary>
/// State machine of an animator, read from a hand-written data file that many models can share. States for which a model has no clip are
/// ignored for that model. Transitions are checked when a parameter has changed, and when a clip has ended that neither loops nor leads to
/// another state.
/// </summary>
public sealed class AnimatorController : Asset
{
    private readonly Dictionary<string, AnimatorState> states = [];
    private readonly Dictionary<string, AnimatorParameterKind> parameters = [];
    private readonly Transition[] transitions;

    private AnimatorController(DataFileNode data)
    {
        data.AllowOnly("start", "fade", "parameters", "states", "transitions");
        Start = data["start"].Text;
        Fade = data.Find("fade")?.Number ?? 0.1f;
        foreach (var parameter in data.Find("parameters")?.Items ?? [])
            parameters[parameter.Key] = parameter.Read<AnimatorParameterKind>();
        foreach (var state in data["states"].Items)
            states[state.Key] = AnimatorState.Read(state);
        transitions = [.. (data.Find("transitions")?.Items ?? []).Select(t => Transition.Read(t, parameters))];
    }

    /// <summary>The state in which an animator starts.</summary>
    public string Start { get; }

    /// <summary>Duration in seconds of the cross-fade from one state's clip to the next state's.</summary>
    public float Fade { get; }

    internal IReadOnlyDictionary<string, AnimatorParameterKind> Parameters => parameters;

    /// <summary>Reads a controller with its parameters, states and transitions from the JSON text of a data file.</summary>
    /// <exception cref="DataFileFormatException">The file is not a valid controller.</exception>
    public static AnimatorController Read(string file, byte[] utf8) => new(DataFileNode.Parse(file, utf8));

    internal AnimatorState? FindState(string name) => states.GetValueOrDefault(name);

    /// <summary>
    /// Returns the first transition out of a state whose conditions are met by the parameter values; null if there is none. If
    /// <paramref name="onlyFromState"/> is true, transitions that apply to any state are ignored.
    /// </summary>
    internal Transition? FindTransition(string state, bool onlyFromState, Dictionary<string, int> values)
    {
        foreach (var transition in transitions)
            if (transition.To != state && transition.AppliesTo(state, onlyFromState) && transition.IsMet(values))
                return transition;
        return null;
    }

    /// <summary>
    /// A state plays the clip of its own name if the model has one, else <paramref name="Clip"/>. At the end of the clip it restarts if it
    /// loops, enters the state <paramref name="Then"/> if one is given, or holds the last pose. With <paramref name="StartsAtRandomTime"/>
    /// a troop does not move in unison. With <paramref name="Stays"/> only transitions that name this state can leave it.
    /// </summary>
    internal sealed record AnimatorState(string Clip, bool Loops, bool StartsAtRandomTime, bool Stays, string? Then)
    {
        public static AnimatorState Read(DataFileNode data)
        {
            data.AllowOnly("clip", "loops", "anywhere", "stays", "then");
            return new AnimatorState(
                data.Find("clip")?.Text ?? data.Key, Is("loops"), Is("anywhere"), Is("stays"), data.Find("then")?.Text);

            bool Is(string key) => data.Find(key)?.Flag ?? false;
        }
    }

    /// <summary>Leads from the given states, or from any state, to another one when all its conditions are met.</summary>
    internal sealed record Transition(string[]? From, string To, AnimatorCondition[] When)
    {
        public static Transition Read(DataFileNode data, IReadOnlyDictionary<string, AnimatorParameterKind> parameters)
        {
            data.AllowOnly("from", "to", "when");
            var when = data.Find("when") is { } conditions ? AnimatorCondition.Parse(conditions, parameters) : [];
            return new Transition(data.Find("from")?.Read<string[]>(), data["to"].Text, when);
        }

        public bool AppliesTo(string state, bool onlyFromState) => From?.Contains(state) ?? !onlyFromState;

        public bool IsMet(Dictionary<string, int> values)
        {
            foreach (var condition in When)
                if (!condition.IsMet(values))
                    return false;
            return true;
        }
    }
}
