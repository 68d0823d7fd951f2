namespace Bench;

/// <summary>
/// The road through the game: floor after floor with all that lies there, and after each the city's challenges and the world map, as
/// far as the army gets. A fight of a floor that is lost for good, or not wanted, is paid for all the same, so that everybody meets the
/// next.
/// </summary>
/// <param name="isWanted">Whether to fight on a floor, "2", or in a challenge, "arena".</param>
internal sealed class GameRoute(SimulatedPlayer me, PlayerProfile playerProfile, Func<string, bool> isWanted, Action<FightResult> tell)
{
    private const int Bless = 251, Progress = 300, Enter = 301, Claim = 302, Gift = 303, Visit = 304, Attack = 305, Sweep = 306, Wish = 313, Riddle = 318;
    private const int Jail = 322, Airship = 338, Duty = 664, LookAtTheMap = 180, March = 181, LeaveTower = 193;

    private const string Boss = "boss", Tower = "tower", Map = "map";
    private const int MaxBossAttempts = 3, MaxStages = 12, MaxMonsterLevel = 6;

    /// <summary>Fights after which somebody who cannot get past a foe gives up.</summary>
    private const int MaxFurtherFights = 40;

    /// <summary>At most this percentage of his strength has a monster that somebody attacks for its coins.</summary>
    private const int EasyPrey = 80;

    private const string HeldUp = "held up", StartFight = "Battle.Start(Fight)";

    /// <summary>What a player does at each kind of node that asks no more of him.</summary>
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

    /// <summary>The number of the fight after the first defeat by the foe who holds him up; 0 when nobody does.</summary>
    private int furtherFights;

    /// <summary>The campaign, the challenges in the order of the city's screen, and the map.</summary>
    public static readonly string[] Parts = ["1", "2", "3", "arena", Tower, Boss, "gate", Map];

    public static bool IsFloor(string part) => part.All(char.IsDigit);

    public void Travel()
    {
        me.Run("Plans = require 'Campaign.Plans'");
        me.ChooseHero(playerProfile.Hero);
        me.Request(Progress);
        me.Request(Enter);
        for (var floor = 1; me.EvaluateText($"Plans.Floor({floor}) ~= nil") == "True"; floor++)
        {
            PlayFloor(floor);
            foreach (var part in Parts[3..].Where(isWanted))
                PlayChallenge(part, $"{part} after {floor}");
            me.Run($"Gate = Plans.Find(Plans.Floor({floor}), 'GateUp') or {{ Id = 0 }}");
            me.Request(Enter, ("nodeId", me.EvaluateNumber("Gate.Id")));
        }
    }

    /// <summary>The nodes are numbered along the way.</summary>
    private void PlayFloor(int floor)
    {
        var nodes = me.EvaluateNumber($"#Plans.Floor({floor}).Nodes");
        for (var i = 1; i <= nodes; i++)
        {
            me.Run($"Node = Plans.Floor({floor}).Nodes[{i}]");
            VisitNode(me.EvaluateNumber("Node.Id"), me.EvaluateText("Node.Kind"), $"{floor}");
            for (var duty = me.EvaluateNumber($"#Plans.Floor({floor}).Duties"); duty > 0; duty--)
                me.Request(Duty, ("dutyId", me.EvaluateNumber($"Plans.Floor({floor}).Duties[{duty}].Id")));
        }
    }

    private void VisitNode(int node, string kind, string floor)
    {
        if (me.EvaluateText("Node.Battle") != "")
        {
            DefeatMonster(node, floor);
            while (me.Request(Sweep, ("nodeId", node))) { }
        }
        else if (kind == "Font")
            me.Request(Riddle, ("nodeId", node), ("answer", me.EvaluateNumber("Node.Right")));
        else if (kind == "Well")
            while (me.Request(Wish, ("nodeId", node))) { }
        else if (Requests.TryGetValue(kind, out var request))
            me.Request(request, ("nodeId", node));
    }

    private void DefeatMonster(int node, string floor)
    {
        if (isWanted(floor) && (WinsOnFloor(node, floor) || playerProfile.IsPersistent && WinsInTheEnd(node, floor)))
            return;
        me.Request(Attack, ("battle", node));
        var (result, check) = Dungeon.Victory(me.EvaluateNumber("Answer.battleRandom"));
        me.Request(Claim, ("result", result), ("check", check));
    }

    private bool WinsOnFloor(int node, string floor)
    {
        me.Run($"Node = Plans.Node({node}) Fight = Plans.BattleOf(Node) Fight.back = City.Enter");
        return WinsFight(floor, me.EvaluateText("Plans.NameOf(Node)"), StartFight, playerProfile.Hand, playerProfile.IsRehearsing);
    }

    /// <summary>
    /// After a defeat he earns coins until his corps have risen by a level on average, and tries again. Not in the tower, whose lower
    /// floors pay only once.
    /// </summary>
    private bool WinsInTheEnd(int node, string floor)
    {
        for (furtherFights = 1; furtherFights <= MaxFurtherFights;)
        {
            var goal = me.Corps.Values.Sum() + me.Corps.Count;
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
                return me.Corps.Values.Sum() >= goal || furtherFights > MaxFurtherFights;
            }
        }
        furtherFights = 0;
        return false;
    }

    private void VisitWells(string floor)
    {
        for (var i = me.EvaluateNumber($"#Plans.Floor({floor}).Nodes"); i > 0; i--)
            if (me.EvaluateText($"Plans.Floor({floor}).Nodes[{i}].Kind") == "Well")
                while (me.Request(Wish, ("nodeId", me.EvaluateNumber($"Plans.Floor({floor}).Nodes[{i}].Id")))) { }
    }

    /// <summary>Against the monster of the world map that pays most of those who are much weaker than his army.</summary>
    private bool WinsAgainstEasyPrey()
    {
        me.Request(LookAtTheMap);
        me.Run($$"""
            Monster = { id = 0, level = 0 }
            for _, monster in ipairs(Answer.monsters) do
              local own, enemy = require('Strength').OfSides(require('World.Monsters').Battle(monster))
              if monster.level > Monster.level and enemy * 100 <= own * {{EasyPrey}} then Monster = monster end
            end
            """);
        return me.EvaluateNumber("Monster.id") > 0 && WinsOnMap($"{Map} {HeldUp}");
    }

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
            if (WinsFight(name, $"stage {me.EvaluateNumber($"Challenges.State('{ladder}').stage")}", $"Challenges.March('{ladder}')"))
                stages++;
            else
                tries--;
        if (ladder == Tower)
            me.Request(LeaveTower);
    }

    private bool HasArmyInTheTower()
    {
        me.Run("""
            Left = 0
            for _, corps in ipairs((Challenges.Module "tower").Armies(Challenges.State "tower", Challenges.Battle "tower")) do
              Left = Left + corps.share
            end
            """);
        return me.EvaluateText("Left > 0") == "True";
    }

    /// <summary>Against monsters of each level, up to those who are too strong.</summary>
    private void FightWorldMonsters(string name)
    {
        for (var (level, wins) = (1, true); wins && level <= MaxMonsterLevel; level++)
        {
            me.Request(LookAtTheMap);
            me.Run($"for _, monster in ipairs(Answer.monsters) do if monster.level == {level} then Monster = monster end end");
            wins = WinsOnMap(name);
        }
    }

    private bool WinsOnMap(string part)
    {
        me.Request(March, ("monster", me.EvaluateNumber("Monster.id")));
        me.Run("Fight = require('World.Monsters').Battle(Monster) Fight.back = City.Enter");
        return WinsFight(part, $"level {me.EvaluateNumber("Monster.level")}", StartFight);
    }

    private void SpendCoins()
    {
        while (playerProfile.BuyNext(me)) { }
    }

    private bool WinsFight(string part, string name, string script, ManualCastingSkill? skill = null, bool isRehearsing = false)
    {
        SpendCoins();
        var (army, earned, unspent) = (me.Army, me.Earned, me.Coins);
        float[] rehearsed = isRehearsing ? [.. CastingComparison.All.Select(one => me.FightWithoutReward(script, one.Hand, one.Levels))]
            : [];
        var (enemy, margin) = me.Fight(script, skill);
        tell(new FightResult(part, name, army, enemy, margin, earned, unspent, furtherFights, rehearsed));
        furtherFights += furtherFights > 0 ? 1 : 0;
        return margin > 0f;
    }
}
