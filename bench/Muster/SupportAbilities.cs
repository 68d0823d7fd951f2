using GameHost;

namespace Bench;

/// <summary>Abilities that belong to no corps, with the Lua entries that bring them into a battle.</summary>
/// <param name="Own">Further entries of the player's army.</param>
/// <param name="Enemy">Further entries of the enemy's army.</param>
/// <param name="BattleExtras">Further entries of the battle.</param>
internal sealed record SupportAbilities(string Name, Ability[] Abilities, string Own = "", string Enemy = "", string BattleExtras = "")
{
    /// <summary>
    /// One corps of each army kind. Militia are left out, since part of their soul heart's effects would not apply to them.
    /// </summary>
    public const string Army = "[1] = 302, [2] = 103, [3] = 201, [6] = 401, [7] = 501";

    /// <summary>
    /// Maximum number of battles per test. A single one may give an ability no occasion:
    /// armour has no effect on shooters whom no enemy reaches.
    /// </summary>
    private const int MaxBattles = 4;

    private const string WithHearts = "skills = WITH_SOUL_HEARTS";

    private string Battle => $"{{ own = {{ {Army}, {Own} }}, enemy = {{ {Army}, {Enemy} }}, seconds = 0, {BattleExtras} }}";

    public static IEnumerable<SupportAbilities> All(TestBattle game)
    {
        var numbers = game.KeysOf("SkillTexts");
        yield return new("morale", [new Ability("Morale", [.. numbers.Where(IsMorale)])]);
        yield return new("soul hearts", [.. numbers.Where(BattleSkillsManager.IsSoulHeartSkill).Select(Read)], Enemy: WithHearts);
        foreach (var name in NamesIn("ArmySkills"))
            yield return new("army skill", [Read(NumberOf($"Mobilize({{ ArmySkills.{name} }})[1].sid"))],
                BattleExtras: $"armySkills = {{ own = {{ ArmySkills.{name} }} }}");
        foreach (var name in NamesIn("Traps"))
            yield return new("trap", [Read(NumberOf($"Traps.{name}().sid"))], BattleExtras: $"traps = {{ {AcrossTheField(name)} }}");
        foreach (var id in game.KeysOf("HeroRows"))
            yield return Defined($"hero {id}", $"hero = {id}");
        foreach (var id in game.KeysOf("WeaponRows"))
            yield return Defined($"weapon {id}", $"weapons = {{ {id} }}");
        ExtendComboWindow(game);
        foreach (var id in game.KeysOf("WeaponCombos"))
            yield return Defined($"combo {id}", $"weapons = {{ WeaponCombos[{id}].weapon1, WeaponCombos[{id}].weapon2 }}");

        Ability Read(int number) => Ability.Read(game, number);
        int NumberOf(string expression) => Convert.ToInt32(game.Evaluate(expression));
        SupportAbilities Defined(string definition, string own) => new(definition, Ability.Of(game, definition), own);
        bool IsMorale(int number) => Read(number).Name == "Morale";
        static string AcrossTheField(string trap) =>
            string.Join(", ", new[] { -6, 0, 6 }.Select(z => $"Traps.{trap}(Battle.Camp.Own, 0, {z})"));

        string[] NamesIn(string table)
        {
            using var rows = InstanceManager.Lua.GetLuaTable(table)!;
            return [.. rows.Entries().Select(row => $"{row.Key}").Order()];
        }
    }

    /// <summary>
    /// Gives weapons a minute to complete a combo. No player aims them here, so combos would otherwise happen only by chance.
    /// </summary>
    public static void ExtendComboWindow(TestBattle game) =>
        game.Run("for _, combo in pairs(GameHost.LuaHelper.GetConfigManager():getBaseWeaponComboInfo()) do combo.times = 60 end");

    public AbilityDetector Check(TestBattle game, int firstSeed)
    {
        var abilityDetector = new AbilityDetector(game, Abilities);
        for (var seed = firstSeed; seed < firstSeed + MaxBattles && abilityDetector.WithoutEffect.Count > 0; seed++)
        {
            game.Load(Battle);
            abilityDetector.FindActiveAbilities(abilityDetector.Fight(seed), seed);
            abilityDetector.ExitBattle();
        }
        return abilityDetector;
    }
}
