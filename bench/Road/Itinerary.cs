namespace Bench;

/// <summary>
/// The road through the game: floor after floor with all that lies there, and after each the city's challenges and the world map, as
/// far as the army gets. A fight of a floor that is lost for good, or not wanted, is paid for all the same, so that everybody meets the
/// next.
/// </summary>
/// <param name="isWanted">Whether to fight on a floor, "2", or in a challenge, "arena".</param>
internal sealed class Itinerary(Traveller me, Habit habit, Func<string, bool> isWanted, Action<Fight> tell)
{
    private const int Bless = 251, Progress = 300, Enter = 301, Claim = 302, Gift = 303, Visit = 304, Attack = 305, Sweep = 306, Wish = 313, Riddle = 318;
    private const int Jail = 322, Airship = 338, Duty = 664, LookAtTheMap = 180, March = 181, LeaveTower = 193;

    private const string Boss = "boss", Tower = "tower", Map = "map";
    private const int TriesAtAWarlord = 3, MostStages = 12, HighestMonsters = 6;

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
        me.Follow(habit.Hero);
        me.Ask(Progress);
        me.Ask(Enter);
        for (var floor = 1; me.Text($"Plans.Floor({floor}) ~= nil") == "True"; floor++)
        {
            Cross(floor);
            foreach (var part in Parts[3..].Where(isWanted))
                LeaveTheRoad(part, $"{part} after {floor}");
            me.Run($"Gate = Plans.Find(Plans.Floor({floor}), 'GateUp') or {{ Id = 0 }}");
            me.Ask(Enter, ("nodeId", me.Number("Gate.Id")));
        }
    }

    /// <summary>The nodes are numbered along the way.</summary>
    private void Cross(int floor)
    {
        var nodes = me.Number($"#Plans.Floor({floor}).Nodes");
        for (var i = 1; i <= nodes; i++)
        {
            me.Run($"Node = Plans.Floor({floor}).Nodes[{i}]");
            Meet(me.Number("Node.Id"), me.Text("Node.Kind"), $"{floor}");
            for (var duty = me.Number($"#Plans.Floor({floor}).Duties"); duty > 0; duty--)
                me.Ask(Duty, ("dutyId", me.Number($"Plans.Floor({floor}).Duties[{duty}].Id")));
        }
    }

    private void Meet(int node, string kind, string floor)
    {
        if (me.Text("Node.Battle") != "")
        {
            Beat(node, floor);
            while (me.Ask(Sweep, ("nodeId", node))) { }
        }
        else if (kind == "Font")
            me.Ask(Riddle, ("nodeId", node), ("answer", me.Number("Node.Right")));
        else if (kind == "Well")
            while (me.Ask(Wish, ("nodeId", node))) { }
        else if (Requests.TryGetValue(kind, out var request))
            me.Ask(request, ("nodeId", node));
    }

    private void Beat(int node, string floor)
    {
        if (isWanted(floor) && (WinsOnFloor(node, floor) || habit.IsPersistent && WinsInTheEnd(node, floor)))
            return;
        me.Ask(Attack, ("battle", node));
        var (result, check) = Dungeon.Victory(me.Number("Answer.battleRandom"));
        me.Ask(Claim, ("result", result), ("check", check));
    }

    private bool WinsOnFloor(int node, string floor)
    {
        me.Run($"Node = Plans.Node({node}) Fight = Plans.BattleOf(Node) Fight.back = City.Enter");
        return Wins(floor, me.Text("Plans.NameOf(Node)"), StartFight, habit.Hand, habit.IsRehearsing);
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
                Climb(ladder, $"{ladder} {HeldUp}", IsStrongEnough);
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
        for (var i = me.Number($"#Plans.Floor({floor}).Nodes"); i > 0; i--)
            if (me.Text($"Plans.Floor({floor}).Nodes[{i}].Kind") == "Well")
                while (me.Ask(Wish, ("nodeId", me.Number($"Plans.Floor({floor}).Nodes[{i}].Id")))) { }
    }

    /// <summary>Against the monster of the world map that pays most of those who are much weaker than his army.</summary>
    private bool WinsAgainstEasyPrey()
    {
        me.Ask(LookAtTheMap);
        me.Run($$"""
            Monster = { id = 0, level = 0 }
            for _, monster in ipairs(Answer.monsters) do
              local own, enemy = require('Strength').OfSides(require('World.Monsters').Battle(monster))
              if monster.level > Monster.level and enemy * 100 <= own * {{EasyPrey}} then Monster = monster end
            end
            """);
        return me.Number("Monster.id") > 0 && WinsOnMap($"{Map} {HeldUp}");
    }

    private void LeaveTheRoad(string part, string name)
    {
        if (part == Map)
            Hunt(name);
        else
            Climb(part, name, isDone: () => false);
    }

    private void Climb(string ladder, string name, Func<bool> isDone)
    {
        var (tries, stages) = (ladder == Boss ? TriesAtAWarlord : 1, 0);
        while (tries > 0 && stages < MostStages && !isDone() && (ladder != Tower || HasArmyInTheTower()))
            if (Wins(name, $"stage {me.Number($"Challenges.State('{ladder}').stage")}", $"Challenges.March('{ladder}')"))
                stages++;
            else
                tries--;
        if (ladder == Tower)
            me.Ask(LeaveTower);
    }

    private bool HasArmyInTheTower()
    {
        me.Run("""
            Left = 0
            for _, corps in ipairs((Challenges.Module "tower").Armies(Challenges.State "tower", Challenges.Battle "tower")) do
              Left = Left + corps.share
            end
            """);
        return me.Text("Left > 0") == "True";
    }

    /// <summary>Against monsters of each level, up to those who are too strong.</summary>
    private void Hunt(string name)
    {
        for (var (level, wins) = (1, true); wins && level <= HighestMonsters; level++)
        {
            me.Ask(LookAtTheMap);
            me.Run($"for _, monster in ipairs(Answer.monsters) do if monster.level == {level} then Monster = monster end end");
            wins = WinsOnMap(name);
        }
    }

    private bool WinsOnMap(string part)
    {
        me.Ask(March, ("monster", me.Number("Monster.id")));
        me.Run("Fight = require('World.Monsters').Battle(Monster) Fight.back = City.Enter");
        return Wins(part, $"level {me.Number("Monster.level")}", StartFight);
    }

    private void SpendCoins()
    {
        while (habit.BuyNext(me)) { }
    }

    private bool Wins(string part, string name, string script, Hand? hand = null, bool isRehearsing = false)
    {
        SpendCoins();
        var (army, earned, unspent) = (me.Army, me.Earned, me.Coins);
        float[] rehearsed = isRehearsing ? [.. Rehearsal.All.Select(one => me.Rehearse(script, one.Hand, one.Levels))] : [];
        var (enemy, margin) = me.Fight(script, hand);
        tell(new Fight(part, name, army, enemy, margin, earned, unspent, furtherFights, rehearsed));
        furtherFights += furtherFights > 0 ? 1 : 0;
        return margin > 0f;
    }
}
