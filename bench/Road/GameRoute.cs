namespace Bench;

/// <summary>
/// Plays through the whole game: floor after floor with all their nodes, and after each the city's challenges and the world map, as far as
/// the army gets. A fight of a floor that is skipped or finally lost is still claimed as won, so that every player gets to the next one.
/// </summary>
/// <param name="isWanted">Whether to fight on a floor, such as "2", or in a challenge, such as "arena".</param>
internal sealed class GameRoute(
    SimulatedPlayer player, PlayerProfile playerProfile, Func<string, bool> isWanted, Action<FightResult> report)
{
    private const int Bless = 251, Progress = 300, Enter = 301, Claim = 302, Gift = 303, Visit = 304, Attack = 305, Sweep = 306;
    private const int Wish = 313, Riddle = 318, Jail = 322, Airship = 338, Duty = 664, LeaveTower = 193;

    private const string Boss = "boss", Tower = "tower", Map = "map";
    private const int MaxBossAttempts = 3, MaxStages = 12, MaxMonsterLevel = 6;

    /// <summary>Number of fights after which a player who cannot beat an enemy gives up.</summary>
    private const int MaxFurtherFights = 40;

    private const string HeldUp = "held up", StartFight = MonsterHunt.StartFight;

    /// <summary>The request for each kind of node that needs no further input.</summary>
    private static readonly Dictionary<string, int> Requests = new()
    {
        ["Box"] = Gift,
        ["Hoard"] = Gift,
        ["Gem"] = Gift,
        ["Purse"] = Gift,
        ["Person"] = Visit,
        ["Temple"] = Visit,
        ["Mine"] = Visit,
        ["Statue"] = Visit,
        ["Shrine"] = Bless,
        ["Jail"] = Jail,
        ["Airship"] = Airship,
    };

    private readonly MonsterHunt hunt = new(player);

    /// <summary>Number of fights since the first defeat by the enemy that blocks the player; 0 if none does.</summary>
    private int furtherFights;

    /// <summary>The campaign's floors, the challenges in the order of the city's screen, and the world map.</summary>
    public static readonly string[] Parts = ["1", "2", "3", "arena", Tower, Boss, "gate", Map];

    public static bool IsFloor(string part) => part.All(char.IsDigit);

    public void PlayThrough()
    {
        player.Run("Plans = require 'Campaign.Plans'");
        player.ChooseHero(playerProfile.Hero);
        player.Request(Progress);
        player.Request(Enter);
        for (var floor = 1; player.EvaluateText($"Plans.Floor({floor}) ~= nil") == "True"; floor++)
        {
            PlayFloor(floor);
            foreach (var part in Parts[3..].Where(isWanted))
                PlayChallenge(part, $"{part} after {floor}");
            player.Run($"Gate = Plans.Find(Plans.Floor({floor}), 'GateUp') or {{ Id = 0 }}");
            player.Request(Enter, ("nodeId", player.EvaluateNumber("Gate.Id")));
        }
    }

    /// <summary>Visits all nodes of a floor in the order of their numbers, which follow the path.</summary>
    private void PlayFloor(int floor)
    {
        var nodes = player.EvaluateNumber($"#Plans.Floor({floor}).Nodes");
        for (var i = 1; i <= nodes; i++)
        {
            player.Run($"Node = Plans.Floor({floor}).Nodes[{i}]");
            VisitNode(player.EvaluateNumber("Node.Id"), player.EvaluateText("Node.Kind"), $"{floor}");
            for (var duty = player.EvaluateNumber($"#Plans.Floor({floor}).Duties"); duty > 0; duty--)
                player.Request(Duty, ("dutyId", player.EvaluateNumber($"Plans.Floor({floor}).Duties[{duty}].Id")));
        }
    }

    private void VisitNode(int node, string kind, string floor)
    {
        if (player.EvaluateText("Node.Battle") != "")
        {
            DefeatMonster(node, floor);
            while (player.Request(Sweep, ("nodeId", node))) { }
        }
        else if (kind == "Font")
            player.Request(Riddle, ("nodeId", node), ("answer", ServerTables.CorrectAnswer(node)));
        else if (kind == "Well")
            while (player.Request(Wish, ("nodeId", node))) { }
        else if (Requests.TryGetValue(kind, out var request))
            player.Request(request, ("nodeId", node));
    }

    private void DefeatMonster(int node, string floor)
    {
        if (isWanted(floor) && (WinsOnFloor(node, floor) || playerProfile.IsPersistent && WinsAfterTraining(node, floor)))
            return;
        player.Request(Attack, ("battle", node));
        var (result, check) = Dungeon.Victory(player.EvaluateNumber("Answer.battleRandom"));
        player.Request(Claim, ("result", result), ("check", check));
    }

    private bool WinsOnFloor(int node, string floor)
    {
        player.Run($"Node = Plans.Node({node}) Fight = Plans.BattleOf(Node) Fight.back = City.Enter");
        return WinsFight(
            floor, player.EvaluateText("Plans.NameOf(Node)"), StartFight, playerProfile.CastingSkill, playerProfile.ComparesCasting);
    }

    /// <summary>
    /// After a defeat the player earns coins until his corps have risen by one level on average, and tries again. He skips the tower, whose
    /// lower floors pay only once.
    /// </summary>
    private bool WinsAfterTraining(int node, string floor)
    {
        for (furtherFights = 1; furtherFights <= MaxFurtherFights;)
        {
            var goal = player.Corps.Values.Sum() + player.Corps.Count;
            VisitWells(floor);
            foreach (var ladder in Parts[3..^1].Where(part => part != Tower))
                PlayLadder(ladder, $"{ladder} {HeldUp}", IsStrongEnough);
            while (!IsStrongEnough() && WinsAgainstEasyPrey()) { }
            if (WinsOnFloor(node, floor))
            {
                furtherFights = 0;
                return true;
            }

            bool IsStrongEnough()
            {
                SpendCoins();
                return player.Corps.Values.Sum() >= goal || furtherFights > MaxFurtherFights;
            }
        }
        furtherFights = 0;
        return false;
    }

    private void VisitWells(string floor)
    {
        for (var i = player.EvaluateNumber($"#Plans.Floor({floor}).Nodes"); i > 0; i--)
            if (player.EvaluateText($"Plans.Floor({floor}).Nodes[{i}].Kind") == "Well")
                while (player.Request(Wish, ("nodeId", player.EvaluateNumber($"Plans.Floor({floor}).Nodes[{i}].Id")))) { }
    }

    /// <summary>Fights the monster of the world map that pays most among those much weaker than the army.</summary>
    private bool WinsAgainstEasyPrey() => hunt.FindEasyPrey() && WinsOnMap($"{Map} {HeldUp}");

    private void PlayChallenge(string part, string name)
    {
        if (part == Map)
            FightWorldMonsters(name);
        else
            PlayLadder(part, name, isDone: () => false);
    }

    private void PlayLadder(string ladder, string name, Func<bool> isDone)
    {
        var (tries, stages) = (ladder == Boss ? MaxBossAttempts : 1, 0);
        while (tries > 0 && stages < MaxStages && !isDone() && (ladder != Tower || HasArmyInTheTower()))
            if (WinsFight(name, $"stage {player.EvaluateNumber($"Challenges.State('{ladder}').stage")}",
                $"Challenges.StartBattle('{ladder}')"))
                stages++;
            else
                tries--;
        if (ladder == Tower)
            player.Request(LeaveTower);
    }

    private bool HasArmyInTheTower()
    {
        player.Run("""
            Left = 0
            for _, corps in ipairs((Challenges.Module "tower").Armies(Challenges.State "tower", Challenges.Battle "tower")) do
              Left = Left + corps.healthFraction
            end
            """);
        return player.EvaluateText("Left > 0") == "True";
    }

    /// <summary>Fights monsters of each level, up to the first defeat.</summary>
    private void FightWorldMonsters(string name)
    {
        for (var (level, wins) = (1, true); wins && level <= MaxMonsterLevel; level++)
        {
            hunt.FindOfLevel(level);
            wins = WinsOnMap(name);
        }
    }

    private bool WinsOnMap(string part)
    {
        hunt.March();
        return WinsFight(part, $"level {player.EvaluateNumber("Monster.level")}", StartFight);
    }

    private void SpendCoins()
    {
        while (playerProfile.BuyNext(player)) { }
    }

    private bool WinsFight(string part, string name, string script, ManualCastingSkill? skill = null, bool comparesCasting = false)
    {
        SpendCoins();
        var army = player.Army;
        var earned = player.Earned;
        var unspent = player.Coins;
        float[] comparisonMargins = comparesCasting
            ? [.. CastingComparison.All.Select(one => player.FightWithoutReward(one.CastingSkill, one.Levels))]
            : [];
        var (enemy, margin) = player.Fight(script, skill);
        report(new FightResult(part, name, army, enemy, margin, earned, unspent, furtherFights, comparisonMargins));
        furtherFights += furtherFights > 0 ? 1 : 0;
        return margin > 0f;
    }
}
