using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

public enum ParameterKind { Int, Bool, Trigger }

/// <summary>
/// What an animator does when: a data file that people write by hand and many models share. States without a clip in a
/// model do not exist for it. Transitions are looked at when a parameter has changed and when a clip has come to its end.
/// </summary>
public sealed class AnimatorController : Asset
{
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(JsonNamingPolicy.CamelCase) },
    };

    private readonly Dictionary<string, State> states;
    private readonly Dictionary<string, ParameterKind> parameters;
    private readonly Transition[] transitions;

    private AnimatorController(string name, Source source)
    {
        Name = name;
        Start = source.Start;
        Fade = source.Fade;
        states = source.States;
        parameters = source.Parameters;
        transitions = [.. source.Transitions.Select(t => new Transition(t.From, t.To, AnimatorCondition.Parse(t.When, parameters)))];
    }

    /// <summary>The state an animator begins in.</summary>
    public string Start { get; }

    /// <summary>Seconds in which one clip changes into the next.</summary>
    public float Fade { get; }

    internal IReadOnlyDictionary<string, ParameterKind> Parameters => parameters;

    /// <exception cref="InvalidDataException">The text is no controller; the message says where.</exception>
    public static AnimatorController Parse(string name, string json)
    {
        try
        {
            return new AnimatorController(name, JsonSerializer.Deserialize<Source>(json, Format)!);
        }
        catch (Exception failure) when (failure is JsonException or FormatException)
        {
            throw new InvalidDataException($"animator controller \"{name}\": {failure.Message}", failure);
        }
    }

    internal State? FindState(string name) => states.GetValueOrDefault(name);

    /// <summary>The first transition that leads on from <paramref name="state"/>.</summary>
    internal Transition? FindTransition(string state, Dictionary<string, int> values)
    {
        foreach (var transition in transitions)
            if (transition.To != state && transition.LeavesFrom(state) && transition.IsMet(values))
                return transition;
        return null;
    }

    /// <summary>
    /// A state plays the clip of its own name unless it names another. At the end it begins anew when it loops, stays as
    /// it is, or goes on to the state it names.
    /// </summary>
    internal sealed record State(string? Clip = null, bool Loops = false, bool Stays = false, string? Then = null);

    internal sealed record Transition(string[]? From, string To, AnimatorCondition[] When)
    {
        public bool LeavesFrom(string state) => From is null || From.Contains(state);

        public bool IsMet(Dictionary<string, int> values)
        {
            foreach (var condition in When)
                if (!condition.IsMet(values))
                    return false;
            return true;
        }
    }

    private sealed record Source(
        string Start, Dictionary<string, State> States, Dictionary<string, ParameterKind> Parameters, TransitionSource[] Transitions, float Fade = 0.1f);

    private sealed record TransitionSource(string To, string When = "", string[]? From = null);
}
