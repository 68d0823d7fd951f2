namespace Engine;

/// <summary>Condition of a transition: a parameter must have, or must not have, a certain value.</summary>
internal sealed record AnimatorCondition(string Parameter, int Value, bool IsEqual)
{
    /// <summary>Parses the conditions of a transition, which are joined by "and": "state = 2", "state != 2", "hit" or "not hit".</summary>
    /// <exception cref="DataFileFormatException">The text is not a valid condition, or names an unknown parameter.</exception>
    public static AnimatorCondition[] Parse(DataFileNode data, IReadOnlyDictionary<string, AnimatorParameterKind> parameters)
    {
        return [.. data.Text.Split(" and ").Select(part => ParseOne(part.Split(' ', StringSplitOptions.RemoveEmptyEntries)))];

        AnimatorCondition ParseOne(string[] words)
        {
            var condition = words switch
            {
                [var name] => new AnimatorCondition(name, 0, false),
                ["not", var name] => new AnimatorCondition(name, 0, true),
                [var name, "=", var value] when int.TryParse(value, out var number) => new AnimatorCondition(name, number, true),
                [var name, "!=", var value] when int.TryParse(value, out var number) => new AnimatorCondition(name, number, false),
                _ => throw data.Error($"\"{data.Text}\" is not a condition"),
            };
            return parameters.ContainsKey(condition.Parameter)
                ? condition
                : throw data.Error($"there is no parameter \"{condition.Parameter}\"");
        }
    }

    public bool IsMet(Dictionary<string, int> values) => values.GetValueOrDefault(Parameter) == Value == IsEqual;
}
