using GameHost;

namespace Bench;

/// <summary>
/// Finds the levels that a player would buy in vain. An army with skills of the highest level must fight another battle than the same army
/// with one of them left at its first. With a weapon, or two that do something together, each level must differ from the one before.
/// </summary>
internal static class Levels
{
    private const string CorpsLevel = "1 + math.floor((Player.Rules.corps.highest - 1) / Player.Rules.corps.levelsPerSkillLevel)";

    public static Hearing OfCorps(TestBattle game, int id, int firstSeed)
    {
        var corps = Recruit.Read(game, id);
        var bouts = Bout.Of(corps).Select(bout => bout.Definition(sideIsEnemy: true, $"skillLevel = {CorpsLevel}"));
        return Hear(game, corps.Abilities, bouts, firstSeed);
    }

    public static IEnumerable<(string Name, Hearing Hearing)> OfWeapons(TestBattle game, int seed)
    {
        foreach (var id in game.KeysOf("WeaponRows"))
            yield return Climb($"weapon {id}", $"{id}", (weapon, level) => weapon.Lv = level);
        Support.LetCombosWait(game);
        foreach (var id in game.KeysOf("WeaponCombos"))
            yield return Climb($"combo {id}", $"WeaponCombos[{id}].weapon1, WeaponCombos[{id}].weapon2", (weapon, level) => weapon.Star = level);

        (string, Hearing) Climb(string definition, string weapons, Action<WeaponData, int> raise)
        {
            var name = Ability.Of(game, definition).Single().Name;
            var levels = Enumerable.Range(1, Convert.ToInt32(game.Ask("Player.Rules.weapons.highest")));
            var hearing = new Hearing(game, [.. levels.Select(level => new Ability(level == 1 ? name : $"{level}", level))]);
            game.Load($"{{ own = {{ {Support.Army} }}, enemy = {{ {Support.Army}, weapons = {{ {weapons} }} }}, seconds = 0 }}");
            hearing.Compare(seed, level => Arm(game.Logic, weapon => raise(weapon, level.Numbers[0])));
            hearing.Leave();
            return (definition, hearing);
        }
    }

    /// <summary>Gives the enemy's commander his weapons anew.</summary>
    private static void Arm(BattlefieldLogic logic, Action<WeaponData> change)
    {
        BattleResourcesManager.Instance.GetListWeaponData(Camps.Enemy)!.ForEach(change);
        logic.ResetArtifact_Hero(Camps.Enemy);
        logic.Artifact_Embattle(Camps.Enemy, isRestart: false);
    }

    private static Hearing Hear(TestBattle game, Ability[] abilities, IEnumerable<string> battles, int firstSeed)
    {
        var risen = abilities.Where(ability => game.Ask($"SkillTexts[{ability.Numbers[0]}].showsLevel") is true);
        var hearing = new Hearing(game, [.. risen], ability => new FirstLevel(ability.Numbers[0]));
        foreach (var (index, battle) in battles.Index())
        {
            if (hearing.Silent.Count == 0)
                break;
            game.Load(battle);
            hearing.Listen(hearing.Fight(firstSeed + index), firstSeed + index);
            hearing.Leave();
        }
        return hearing;
    }

    /// <summary>Takes from a skill of the catalogue the text by which it rises, until this is disposed.</summary>
    private sealed class FirstLevel : IDisposable
    {
        private readonly Action putBack;

        public FirstLevel(int number)
        {
            if (BattleSkillsManager.Instance.GetSequenceSkillInfo(number) is { } skill)
            {
                var text = skill._levAnalysis;
                (skill._levAnalysis, putBack) = (null, () => skill._levAnalysis = text);
            }
            else
            {
                var passive = BattleSkillsManager.Instance.GetSequencePassiveSkillInfo(number)!;
                var text = passive._levAnalysis;
                (passive._levAnalysis, putBack) = (null, () => passive._levAnalysis = text);
            }
        }

        public void Dispose() => putBack();
    }
}
