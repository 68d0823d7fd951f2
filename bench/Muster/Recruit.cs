namespace Bench;

/// <summary>A corps of the content, as the muster needs to know it.</summary>
/// <param name="Kind">The script name of its soldiers.</param>
/// <param name="Abilities">The names of its attack, skills and passives, by their numbers.</param>
internal sealed record Recruit(int Id, string Name, string Kind, bool IsHelper, bool IsEnemyOnly, Dictionary<int, string> Abilities)
{
    private const int FirstSkill = 10_000_000;
    private const int SkillsPerCorps = 1000;

    public static Recruit Read(TestBattle game, int id)
    {
        var row = $"CorpsRows[{id}]";
        var abilities = game.KeysOf("SkillTexts").Where(number => (number - FirstSkill) / SkillsPerCorps == id);
        return new Recruit(
            id,
            (string)game.Ask($"{row}.name.en")!,
            (string)game.Ask($"{row}.soldier.scriptName")!,
            game.Ask($"{row}.isHelper") is true,
            game.Ask($"{row}.isEnemyOnly") is true,
            abilities.ToDictionary(number => number, number => (string)game.Ask($"SkillTexts[{number}].name.en")!));
    }
}
