namespace Bench;

/// <summary>Finds monsters of the world map, and sends the army to them. The chosen one is in the Lua variable "Monster".</summary>
internal sealed class MonsterHunt(SimulatedPlayer player)
{
    /// <summary>Script that starts the battle against the monster that the army has marched to.</summary>
    public const string StartFight = "Battle.Start(Fight)";

    private const int ViewMap = 180, MarchToMonster = 181;

    /// <summary>Highest strength, in percent of the player's, of a monster that he attacks for its coins.</summary>
    private const int EasyPrey = 80;

    /// <summary>Finds the monster that pays most among those much weaker than the army. Returns false if there is none.</summary>
    public bool FindEasyPrey()
    {
        player.Request(ViewMap);
        player.Run($$"""
            Monster = { id = 0, level = 0 }
            for _, monster in ipairs(Answer.monsters) do
              local own, enemy = require('Strength').OfSides(require('World.Monsters').Battle(monster))
              if monster.level > Monster.level and enemy * 100 <= own * {{EasyPrey}} then Monster = monster end
            end
            """);
        return player.EvaluateNumber("Monster.id") > 0;
    }

    public void FindOfLevel(int level)
    {
        player.Request(ViewMap);
        player.Run($"for _, monster in ipairs(Answer.monsters) do if monster.level == {level} then Monster = monster end end");
    }

    /// <summary>Sends the army to the monster, and prepares the battle. Afterwards the player is in the city.</summary>
    public void March()
    {
        player.Request(MarchToMonster, ("monster", player.EvaluateNumber("Monster.id")));
        player.Run("Fight = require('World.Monsters').Battle(Monster) Fight.back = City.Enter");
    }
}
