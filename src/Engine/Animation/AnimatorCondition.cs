using System.Globalization;

namespace Engine;

/// <summary>A parameter that must have, or must not have, a value.</summary>
internal sealed record AnimatorCondition(string Parameter, int Value, bool IsEqual)
{
    /// <summary>Reads conditions as people write them: "state = 2", "state != 2", "hit", "not hit", joined by "and".</summary>
    public static AnimatorCondition[] Parse(string text, IReadOnlyDictionary<string, ParameterKind> parameters)
    {
        if (string.IsNullOrWhiteSpace(text))
            return [];
        return [.. text.Split(" and ").Select(part => ParseOne(part.Split(' ', StringSplitOptions.RemoveEmptyEntries)))];

        AnimatorCondition ParseOne(string[] words)
        {
            var condition = words switch
            {
                [var name] => new AnimatorCondition(name, 0, false),
                ["not", var name] => new AnimatorCondition(name, 0, true),
                [var name, "=", var value] => new AnimatorCondition(name, int.Parse(value, CultureInfo.InvariantCulture), true),
                [var name, "!=", var value] => new AnimatorCondition(name, int.Parse(value, CultureInfo.InvariantCulture), false),
                _ => throw new FormatException($"\"{text}\" is no condition"),
            };
            return parameters.ContainsKey(condition.Parameter)
                ? condition
                : throw new FormatException($"the condition \"{text}\" asks for the unknown parameter \"{condition.Parameter}\"");
        }
    }

    public bool IsMet(Dictionary<string, int> values) => values[Parameter] == Value == IsEqual;
}
