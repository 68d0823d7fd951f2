namespace Engine;

public enum ParameterKind { Int, Bool, Trigger }

/// <summary>
/// What an animator does when: a data file that people write by hand and many models share. States without a clip in a
/// model do not exist for it. Transitions are looked at when a parameter has changed and when a clip has come to its end.
/// </summary>
public sealed class AnimatorController : Asset
{
    private readonly Dictionary<string, State> states = [];
    private readonly Dictionary<string, ParameterKind> parameters = [];
    private readonly Transition[] transitions;

    private AnimatorController(DataNode data)
    {
        data.AllowOnly("start", "fade", "parameters", "states", "transitions");
        Start = data["start"].Text;
        Fade = data.Find("fade")?.Number ?? 0.1f;
        foreach (var parameter in data.Find("parameters")?.Items ?? [])
            parameters[parameter.Key] = parameter.Read<ParameterKind>();
        foreach (var state in data["states"].Items)
            states[state.Key] = State.Read(state);
        transitions = [.. (data.Find("transitions")?.Items ?? []).Select(t => Transition.Read(t, parameters))];
    }

    /// <summary>The state an animator begins in.</summary>
    public string Start { get; }

    /// <summary>Seconds in which one clip changes into the next.</summary>
    public float Fade { get; }

    internal IReadOnlyDictionary<string, ParameterKind> Parameters => parameters;

    /// <exception cref="DataException">The file is no controller.</exception>
    public static AnimatorController Read(string file, byte[] utf8) => new(DataNode.Parse(file, utf8));

    internal State? FindState(string name) => states.GetValueOrDefault(name);

    /// <summary>The first transition that leads on from <paramref name="state"/>; from one that stays, only those that name it.</summary>
    internal Transition? FindTransition(string state, bool stays, Dictionary<string, int> values)
    {
        foreach (var transition in transitions)
            if (transition.To != state && transition.LeavesFrom(state, stays) && transition.IsMet(values))
                return transition;
        return null;
    }

    /// <summary>
    /// A state plays the clip of its own name, or in a model that has none the one it names. At the end it begins anew when it
    /// loops, stays as it is, or goes on to the state it names. With "anywhere" it begins at any moment of the clip, so that a troop
    /// does not move as one.
    /// </summary>
    internal sealed record State(string Clip, bool Loops, bool Anywhere, bool Stays, string? Then)
    {
        public static State Read(DataNode data)
        {
            data.AllowOnly("clip", "loops", "anywhere", "stays", "then");
            return new State(data.Find("clip")?.Text ?? data.Key, Is("loops"), Is("anywhere"), Is("stays"), data.Find("then")?.Text);

            bool Is(string key) => data.Find(key)?.Flag ?? false;
        }
    }

    /// <summary>Leads from some states, or from any, to another as soon as its conditions are met.</summary>
    internal sealed record Transition(string[]? From, string To, AnimatorCondition[] When)
    {
        public static Transition Read(DataNode data, IReadOnlyDictionary<string, ParameterKind> parameters)
        {
            data.AllowOnly("from", "to", "when");
            var when = data.Find("when") is { } conditions ? AnimatorCondition.Parse(conditions, parameters) : [];
            return new Transition(data.Find("from")?.Read<string[]>(), data["to"].Text, when);
        }

        public bool LeavesFrom(string state, bool stays) => From?.Contains(state) ?? !stays;

        public bool IsMet(Dictionary<string, int> values)
        {
            foreach (var condition in When)
                if (!condition.IsMet(values))
                    return false;
            return true;
        }
    }
}
