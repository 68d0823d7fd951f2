using GameHost;

namespace Bench;

/// <summary>
/// Finds skill levels that have no effect, so that a player would buy them for nothing. An army with all skills at the highest level must
/// fight another battle than the same army with one of them at level 1. For weapons and their combos, each level must differ from the
/// previous one.
/// </summary>
internal static class LevelEffectCheck
{
    private const string CorpsLevel = "1 + math.floor((Player.Rules.corps.highest - 1) / Player.Rules.corps.levelsPerSkillLevel)";

    public static AbilityDetector CheckCorps(TestBattle game, int id, int firstSeed)
    {
        var corps = CorpsInfo.Read(game, id);
        var bouts = BalanceBattle.ForCorps(corps)
            .Select(balanceBattle => balanceBattle.Definition(testedArmyIsEnemy: true, $"skillLevel = {CorpsLevel}"));
        return Check(game, corps.Abilities, bouts, firstSeed);
    }

    public static IEnumerable<(string Name, AbilityDetector Detector)> CheckWeapons(TestBattle game, int seed)
    {
        foreach (var id in game.KeysOf("WeaponRows"))
            yield return CompareLevels($"weapon {id}", $"{id}", (weapon, level) => weapon.Lv = level);
        SupportAbilities.ExtendComboWindow(game);
        foreach (var id in game.KeysOf("WeaponCombos"))
            yield return CompareLevels(
                $"combo {id}", $"WeaponCombos[{id}].weapon1, WeaponCombos[{id}].weapon2", (weapon, level) => weapon.Star = level);

        (string, AbilityDetector) CompareLevels(string definition, string weapons, Action<WeaponData, int> raise)
        {
            var name = Ability.Of(game, definition).Single().Name;
            var levels = Enumerable.Range(1, Convert.ToInt32(game.Evaluate("Player.Rules.weapons.highest")));
            var abilityDetector =
                new AbilityDetector(game, [.. levels.Select(level => new Ability(level == 1 ? name : $"{level}", level))]);
            var enemy = $"{SupportAbilities.Army}, weapons = {{ {weapons} }}";
            game.Load($"{{ own = {{ {SupportAbilities.Army} }}, enemy = {{ {enemy} }}, seconds = 0 }}");
            abilityDetector.Compare(seed, level => ReplaceWeapons(game.Logic, weapon => raise(weapon, level.Numbers[0])));
            abilityDetector.ExitBattle();
            return (definition, abilityDetector);
        }
    }

    /// <summary>Changes the enemy's weapons and gives them to its commander again.</summary>
    private static void ReplaceWeapons(BattlefieldLogic logic, Action<WeaponData> change)
    {
        BattleResourcesManager.Instance.GetListWeaponData(CampIds.Enemy)!.ForEach(change);
        logic.ResetArtifact_Hero(CampIds.Enemy);
        logic.Artifact_Embattle(CampIds.Enemy, isRestart: false);
    }

    private static AbilityDetector Check(TestBattle game, Ability[] abilities, IEnumerable<string> battles, int firstSeed)
    {
        var risen = abilities.Where(ability => game.Evaluate($"SkillTexts[{ability.Numbers[0]}].showsLevel") is true);
        var abilityDetector = new AbilityDetector(game, [.. risen], ability => new WithoutLevelUps(ability.Numbers[0]));
        foreach (var (index, battle) in battles.Index())
        {
            if (abilityDetector.WithoutEffect.Count == 0)
                break;
            game.Load(battle);
            abilityDetector.FindActiveAbilities(abilityDetector.Fight(firstSeed + index), firstSeed + index);
            abilityDetector.ExitBattle();
        }
        return abilityDetector;
    }

    /// <summary>Removes the level rules of a skill from the tables until this is disposed.</summary>
    private sealed class WithoutLevelUps : IDisposable
    {
        private readonly Action restore;

        public WithoutLevelUps(int number)
        {
            if (BattleSkillsManager.Instance.GetSequenceSkillInfo(number) is { } skill)
            {
                var text = skill._levAnalysis;
                (skill._levAnalysis, restore) = (null, () => skill._levAnalysis = text);
            }
            else
            {
                var passive = BattleSkillsManager.Instance.GetSequencePassiveSkillInfo(number)!;
                var text = passive._levAnalysis;
                (passive._levAnalysis, restore) = (null, () => passive._levAnalysis = text);
            }
        }

        public void Dispose() => restore();
    }
}
