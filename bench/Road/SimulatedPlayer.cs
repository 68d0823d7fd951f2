using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// A player of the real game and its real server. He goes without the screens that lie between two battles: what they would ask the
/// server for, he asks himself.
/// </summary>
internal sealed class SimulatedPlayer : IDisposable
{
    /// <summary>Places in the line-up.</summary>
    public const int Slots = 12;

    private const int Train = 105, Recruit = 109, Forge = 155, DrawCards = 162, Lead = 351;
    private const double FrameSeconds = 1 / 60.0;
    private const float BattleSpeed = 10f, MinMargin = 0.001f;

    private readonly TestBattle game;
    private readonly Random random;
    private int spent;

    public SimulatedPlayer(int seed)
    {
        game = TestBattle.AtHome(seed);
        random = new Random(seed);
        foreach (var kind in game.KeysOf("CorpsRows").Where(kind => game.Evaluate($"Player.Corps({kind}) ~= nil") is true))
            Corps[kind] = 1;
    }

    /// <summary>The levels of his corps, by their kinds.</summary>
    public SortedDictionary<int, int> Corps { get; } = [];

    /// <summary>The weapons that he wants.</summary>
    public required int[] WeaponSet { get; init; }

    /// <summary>The levels of his weapons.</summary>
    public SortedDictionary<int, int> Weapons { get; } = [];

    /// <summary>Called in every frame of a fight on Auto, which is then not skipped.</summary>
    public Action<TestBattle>? Watch { get; init; }

    public int Coins => EvaluateNumber("Player.Role().Coin");

    /// <summary>All coins that he has ever had.</summary>
    public int Earned => Coins + spent;

    /// <summary>What he has, in a few words.</summary>
    public string Army => $"{Corps.Count} corps of {Corps.Values.Average():0}"
        + (Weapons.Count == 0 ? "" : $", {Weapons.Count} weapons of {Weapons.Values.Average():0}");

    public void Dispose() => game.Dispose();

    public int EvaluateNumber(string expression) => Convert.ToInt32(game.Evaluate(expression));

    public string EvaluateText(string expression) => $"{game.Evaluate(expression)}";

    public void Run(string script) => game.Run(script);

    /// <summary>Asks the server, which may refuse. What it tells is in the scripts' variable "Answer".</summary>
    public bool Request(int request, params (string Name, object Value)[] parameters)
    {
        var words = parameters.Select(p => $", '{p.Name}', {(p.Value is string text ? $"'{text}'" : p.Value)}");
        game.Run($"Answer = nil Server.Request({request}, function(ok, _, data) Answer = ok and (data or true) end{string.Concat(words)})");
        game.Await(() => game.Evaluate("Answer ~= nil") is true);
        return game.Evaluate("Answer") is not false;
    }

    public bool Hire(int kind, int slot)
    {
        if (!Buy(Recruit, ("baseId", kind)))
            return false;
        Corps[kind] = 1;
        game.Run($"Player.SetCorpsAt({slot}, Player.Corps({kind})) Player.SaveLineUp()");
        return true;
    }

    /// <summary>Draws a card. A corps goes into the first free slot of the line-up, whatever it is good at, as newcomers place it.</summary>
    public bool Draw()
    {
        if (!Buy(DrawCards, ("count", 1)))
            return false;
        if (EvaluateText("Answer.cards[1].of") != "")
            return true;
        var kind = EvaluateNumber("Answer.cards[1].kind");
        Corps[kind] = 1;
        game.Run($"""
            local slot = 1
            while Player.CorpsAt(slot) do slot = slot + 1 end
            Player.SetCorpsAt(slot, Player.Corps({kind}))
            Player.SaveLineUp()
            """);
        return true;
    }

    /// <summary>Trains a corps by one level.</summary>
    public bool TrainCorps(int kind)
    {
        var isDone = Buy(Train, ("corps", EvaluateText($"Player.Corps({kind}).CorpsId")), ("levels", 1));
        Corps[kind] += isDone ? 1 : 0;
        return isDone;
    }

    /// <summary>Forges a weapon, or makes it better by one level.</summary>
    public bool UpgradeWeapon(int weapon)
    {
        var isDone = Buy(Forge, ("baseId", weapon));
        Weapons[weapon] = Weapons.GetValueOrDefault(weapon) + (isDone ? 1 : 0);
        return isDone;
    }

    public void ChooseHero(int hero) => Request(Lead, ("heroId", hero));

    /// <summary>Fights the battle into which a script leads, and lets the server pay for it.</summary>
    /// <param name="skill">Null lets the game cast, and skips to the end unless the fight is watched.</param>
    /// <returns>
    /// The enemy's strength in percent of his; and the share of his soldiers that is left, or after a defeat that of the enemy's health,
    /// below 0.
    /// </returns>
    public (int Enemy, float Margin) Fight(string script, ManualCastingSkill? skill = null)
    {
        game.StartFromScript(script);
        game.Run("Own, Enemy = require('Strength').OfSides(Battle.Current)");
        // An army that the tower has left almost nothing of counts as 0.
        var enemy = EvaluateNumber("math.floor(100 * (Enemy or 0) / math.max(1, Own))");
        var margin = FinishBattle(skill);
        game.StepUntil(() => TestPlayerInput.Find("Result") is not null);
        game.Await(() => margin < 0f || game.Evaluate("Server.IsAsked()") is false);
        TestPlayerInput.Touch("Result/home");
        game.Await(() => (TestPlayerInput.Find("Home") ?? TestPlayerInput.Find("Challenge")) is not null);
        return (enemy, margin);
    }

    /// <summary>Fights it, and goes home before he is paid.</summary>
    /// <param name="levels">So many more all his corps have for this once.</param>
    /// <returns>As <see cref="Fight"/>.</returns>
    public float FightWithoutReward(string script, ManualCastingSkill? skill, int levels)
    {
        TrainAll(levels);
        game.StartFromScript(script);
        var margin = FinishBattle(skill);
        game.Leave();
        TrainAll(-levels);
        return margin;
    }

    /// <summary>Without the server, which does not know of it.</summary>
    private void TrainAll(int levels) => game.Run($$"""
        local roster, levels = GameHost.LuaHelper.GetCorpsDataManager(), {{levels}}
        for index = 0, roster:getDictionaryCorpsDataCount() - 1 do
          local corps = roster:getCorpsDataByIndex(index)
          corps.Lv = corps.Lv + levels
          for _, place in ipairs { "Soldier_1", "Soldier_2" } do
            local soldier = roster:getSoldierDataById(corps[place])
            for skill = 1, 8 do
              soldier["Skill_" .. skill] = soldier["Skill_" .. skill] + levels / Player.Rules.corps.levelsPerSkillLevel
            end
          end
        end
        """);

    private float FinishBattle(ManualCastingSkill? skill)
    {
        var caster = skill is null ? null : new ManualCaster(game, skill, random);
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        var soldiers = Living(Camp.Self).Length;
        if (caster is null && Watch is null)
            TestPlayerInput.Touch("Fight/skip");
        game.Logic.SetAutoSkill(caster is null);
        while (game.Logic.FightResult == 0)
        {
            if (caster is null)
                Watch?.Invoke(game);
            // The screen sets the speed anew for every wave.
            if (caster is not null)
                Time.Scale = BattleSpeed;
            caster?.Act();
            Game.Current.Frame(FrameSeconds);
        }
        return MarginOf(soldiers);
    }

    private float MarginOf(int soldiers) => game.Logic.FightResult == CampIds.Self
        ? Math.Max(MinMargin, Living(Camp.Self).Length / (float)soldiers)
        : -Math.Max(MinMargin, Living(Camp.Enemy).Sum(soldier => (float)soldier.CurHp) / game.Director.TroopOpTotalHp);

    private bool Buy(int request, params (string Name, object Value)[] parameters)
    {
        var before = Coins;
        var isDone = Request(request, parameters);
        spent += before - Coins;
        return isDone;
    }

    /// <summary>Without those who came to help.</summary>
    private CUnit[] Living(Camp camp) =>
    [
        .. game.Troops(camp).Where(troop => !troop.SupportTroop).SelectMany(troop => troop.UnitsMap.Values)
            .Where(soldier => !soldier.UnitIsDead()),
    ];
}
