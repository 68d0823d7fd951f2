using GameHost;

namespace Bench;

/// <summary>
/// Finds the levels that a player would buy in vain. An army with skills and weapons of the highest level must fight another battle
/// than the same army with one of them left at its first.
/// </summary>
internal static class Levels
{
    private const string CorpsLevel = "1 + math.floor((Player.Rules.corps.highest - 1) / Player.Rules.corps.levelsPerSkillLevel)";
    private const string WeaponLevel = "Player.Rules.weapons.highest";

    public static Hearing OfCorps(TestBattle game, int id, int firstSeed)
    {
        var corps = Recruit.Read(game, id);
        var bouts = Bout.Of(corps).Select(bout => bout.Definition(sideIsEnemy: true, $"skillLevel = {CorpsLevel}"));
        return Hear(game, corps.Abilities, bouts, firstSeed);
    }

    public static IEnumerable<(string Name, Hearing Hearing)> OfWeapons(TestBattle game, int firstSeed)
    {
        foreach (var id in game.KeysOf("WeaponRows"))
        {
            var battle = $$"""
                { own = { {{Support.Army}} }, enemy = { {{Support.Army}}, weapons = { {{id}} }, weaponLevel = {{WeaponLevel}} }, seconds = 0 }
                """;
            yield return ($"weapon {id}", Hear(game, Ability.Of(game, $"weapon {id}"), [battle], firstSeed));
        }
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
