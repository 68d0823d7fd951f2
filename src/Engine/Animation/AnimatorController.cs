namespace Engine;

public enum AnimatorParameterKind { Int, Bool, Trigger }

/// <summary>
/// What an animator does when: a data file that people write by hand and many models share. States without a clip in a
/// model do not exist for it. Transitions are looked at when a parameter has changed and when a clip has come to its end.
/// </summary>
public sealed class AnimatorController : Asset
{
    private readonly Dictionary<string, AnimatorState> states = [];
    private readonly Dictionary<string, AnimatorParameterKind> parameters = [];
    private readonly Transition[] transitions;

    private AnimatorController(DataNode data)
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

    /// <summary>The state an animator begins in.</summary>
    public string Start { get; }

    /// <summary>Seconds in which one clip changes into the next.</summary>
    public float Fade { get; }

    internal IReadOnlyDictionary<string, AnimatorParameterKind> Parameters => parameters;

    /// <exception cref="DataFormatException">The file is no controller.</exception>
    public static AnimatorController Read(string file, byte[] utf8) => new(DataNode.Parse(file, utf8));

    internal AnimatorState? FindState(string name) => states.GetValueOrDefault(name);

    /// <summary>The first transition that leads on from <paramref name="state"/>; from one that stays, only those that name it.</summary>
    internal Transition? FindTransition(string state, bool stays, Dictionary<string, int> values)
    {
        foreach (var transition in transitions)
            if (transition.To != state && transition.AppliesTo(state, stays) && transition.IsMet(values))
                return transition;
        return null;
    }

    /// <summary>
    /// A state plays the clip of its own name, or in a model that has none the one it names. At the end it begins anew when it
    /// loops, stays as it is, or goes on to the state it names. With "anywhere" it begins at any moment of the clip, so that a troop
    /// does not move as one.
    /// </summary>
    internal sealed record AnimatorState(string Clip, bool Loops, bool Anywhere, bool Stays, string? Then)
    {
        public static AnimatorState Read(DataNode data)
        {
            data.AllowOnly("clip", "loops", "anywhere", "stays", "then");
            return new AnimatorState(data.Find("clip")?.Text
                ?? data.Key, Is("loops"), Is("anywhere"), Is("stays"), data.Find("then")?.Text);

            bool Is(string key) => data.Find(key)?.Flag ?? false;
        }
    }

    /// <summary>Leads from some states, or from any, to another as soon as its conditions are met.</summary>
    internal sealed record Transition(string[]? From, string To, AnimatorCondition[] When)
    {
        public static Transition Read(DataNode data, IReadOnlyDictionary<string, AnimatorParameterKind> parameters)
        {
            data.AllowOnly("from", "to", "when");
            var when = data.Find("when") is { } conditions ? AnimatorCondition.Parse(conditions, parameters) : [];
            return new Transition(data.Find("from")?.Read<string[]>(), data["to"].Text, when);
        }

        public bool AppliesTo(string state, bool stays) => From?.Contains(state) ?? !stays;

        public bool IsMet(Dictionary<string, int> values)
        {
            foreach (var condition in When)
                if (!condition.IsMet(values))
                    return false;
            return true;
        }
    }
}
