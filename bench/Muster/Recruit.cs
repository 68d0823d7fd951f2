using GameHost;

namespace Bench;

/// <summary>A corps of the content, as the muster needs to know it.</summary>
/// <param name="Kind">The script name of its soldiers.</param>
internal sealed record Recruit(int Id, string Name, string Kind, bool IsHelper, bool IsEnemyOnly, bool FightsFromAfar, Ability[] Abilities)
{
    public static Recruit Read(TestBattle game, int id)
    {
        var row = $"CorpsRows[{id}]";
        return new Recruit(
            id,
            (string)game.Ask($"{row}.name.en")!,
            (string)game.Ask($"{row}.soldier.scriptName")!,
            game.Ask($"{row}.isHelper") is true,
            game.Ask($"{row}.isEnemyOnly") is true,
            game.Ask($"{row}.soldier.utype == {(int)WarriorType.Long_Distance_Warrior}") is true,
            Ability.Of(game, $"corps {id}"));
    }
}
