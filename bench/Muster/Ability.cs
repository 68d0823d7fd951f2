namespace Bench;

/// <summary>A skill or passive of the content. Only morale has several numbers, one for each of its levels.</summary>
internal sealed record Ability(string Name, params int[] Numbers)
{
    public static Ability Read(TestBattle game, int number) => new((string)game.Evaluate($"SkillTexts[{number}].name.en")!, number);

    /// <summary>Returns all abilities that are defined together with a corps, a weapon or the like.</summary>
    /// <param name="definition">Its name in the scripts, such as "corps 101".</param>
    public static Ability[] Of(TestBattle game, string definition)
    {
        game.Run($$"""
            MusterNumbers = {}
            for _, rows in ipairs { SequenceSkillsConfig, PassiveSkillsConfig } do
              for _, row in ipairs(rows) do
                MusterNumbers[row.sid or row.psid] = row.from == Definitions["{{definition}}"].from or nil
              end
            end
            """);
        return [.. game.KeysOf("MusterNumbers").Select(number => Read(game, number))];
    }
}
