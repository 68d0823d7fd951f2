using GameHost;

namespace Bench;

/// <summary>The properties of a corps that the balance test needs.</summary>
/// <param name="Kind">The script name of its soldiers.</param>
internal sealed record CorpsInfo(
    int Id, string Name, string Kind, bool IsHelper, bool IsEnemyOnly, bool FightsFromAfar, Ability[] Abilities)
{
    public static CorpsInfo Read(TestBattle game, int id)
    {
        var row = $"CorpsRows[{id}]";
        return new CorpsInfo(
            id,
            (string)game.Evaluate($"{row}.name.en")!,
            (string)game.Evaluate($"{row}.soldier.scriptName")!,
            game.Evaluate($"{row}.isHelper") is true,
            game.Evaluate($"{row}.isEnemyOnly") is true,
            game.Evaluate($"{row}.soldier.utype == {(int)WarriorType.Long_Distance_Warrior}") is true,
            Ability.Of(game, $"corps {id}"));
    }
}
