using GameHost;

namespace Bench;

/// <summary>Abilities that belong to no corps, and a battle in which the player's army has them.</summary>
/// <param name="Own">What his army has beside its corps, as the scripts write it.</param>
/// <param name="Beside">The same for the battle.</param>
internal sealed record Support(string Name, Ability[] Abilities, string Own = "", string Beside = "")
{
    /// <summary>One of each army kind. The militia would not heed all that a soul heart of theirs does.</summary>
    private const string Army = "[2] = 103, [3] = 201, [4] = 401, [6] = 302, [7] = 501";

    /// <summary>A little stronger, so that wounds and losses come too.</summary>
    private const string Enemy = "{ [1] = 302, [2] = 101, [3] = 101, [4] = 201, [6] = 401, [7] = 501 }";

    private string Battle => $"{{ own = {{ {Army}, {Own} }}, enemy = {Enemy}, seconds = 0, {Beside} }}";

    public static IEnumerable<Support> All(TestBattle game)
    {
        var numbers = game.KeysOf("SkillTexts");
        yield return new("morale", [new Ability("Morale", [.. numbers.Where(IsMorale)])]);
        yield return new("soul hearts", [.. numbers.Where(BattleSkillsManager.IsSoulHeartSkill).Select(Read)], Own: "hearts = 1");
        foreach (var name in NamesIn("ArmySkills"))
            yield return new("army skill", [Read(NumberOf($"Mobilize({{ ArmySkills.{name} }})[1].sid"))],
                Beside: $"armySkills = {{ own = {{ ArmySkills.{name} }} }}");
        foreach (var name in NamesIn("Traps"))
            yield return new("trap", [Read(NumberOf($"Traps.{name}().sid"))], Beside: $"traps = {{ {AcrossTheField(name)} }}");
        foreach (var id in game.KeysOf("HeroRows"))
            yield return Defined($"hero {id}", $"hero = {id}");
        foreach (var id in game.KeysOf("WeaponRows"))
            yield return Defined($"weapon {id}", $"weapons = {{ {id} }}");
        foreach (var id in game.KeysOf("WeaponCombos"))
            yield return Defined($"combo {id}", $"weapons = {{ WeaponCombos[{id}].weapon1, WeaponCombos[{id}].weapon2 }}");

        Ability Read(int number) => Ability.Read(game, number);
        int NumberOf(string expression) => Convert.ToInt32(game.Ask(expression));
        Support Defined(string definition, string own) => new(definition, Ability.Of(game, definition), own);
        bool IsMorale(int number) => Read(number).Name == "Morale";
        static string AcrossTheField(string trap) =>
            string.Join(", ", new[] { -6, 0, 6 }.Select(z => $"Traps.{trap}(Battle.Camp.Own, 0, {z})"));

        string[] NamesIn(string table)
        {
            using var rows = InstanceManager.Lua.GetLuaTable(table)!;
            return [.. rows.Entries().Select(row => $"{row.Key}").Order()];
        }
    }

    public Hearing Hear(TestBattle game)
    {
        var hearing = new Hearing(game, Abilities);
        game.Load(Battle);
        hearing.Listen(hearing.Fight(seed: 1), seed: 1);
        hearing.Leave();
        return hearing;
    }
}
