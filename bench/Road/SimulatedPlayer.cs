using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Plays the real game on its real server. He skips the screens between two battles, and sends their requests to the server himself.
/// </summary>
internal sealed class SimulatedPlayer : IDisposable
{
    /// <summary>Number of slots in the line-up.</summary>
    public const int Slots = 12;

    private const int Train = 105, Recruit = 109, Forge = 155, DrawCards = 162, Lead = 351;
    private const double FrameSeconds = 1 / 60.0;
    private const float BattleSpeed = 10f, MinMargin = 0.001f;

    private readonly TestBattle game;
    private readonly Random random;
    private int spent;

    public SimulatedPlayer(int seed)
        : this(TestBattle.AtHome(seed), seed)
    {
    }

    /// <param name="game">A game with its home screen open, which this player closes in the end.</param>
    public SimulatedPlayer(TestBattle game, int seed)
    {
        this.game = game;
        random = new Random(seed);
        foreach (var kind in game.KeysOf("CorpsRows").Where(kind => game.Evaluate($"Player.Corps({kind}) ~= nil") is true))
            Corps[kind] = 1;
    }

    /// <summary>The levels of the player's corps, by kind.</summary>
    public SortedDictionary<int, int> Corps { get; } = [];

    /// <summary>The weapons to forge.</summary>
    public required int[] WeaponSet { get; init; }

    /// <summary>The levels of the player's weapons, by kind.</summary>
    public SortedDictionary<int, int> Weapons { get; } = [];

    /// <summary>Called in every frame of a fight on Auto, which is then not skipped.</summary>
    public Action<TestBattle>? Watch { get; init; }

    public int Coins => EvaluateNumber("Player.Role().Coin");

    /// <summary>All coins that the player has received so far.</summary>
    public int Earned => Coins + spent;

    /// <summary>Summary of the player's corps and weapons.</summary>
    public string Army => $"{Corps.Count} corps of {Corps.Values.Average():0}"
        + (Weapons.Count == 0 ? "" : $", {Weapons.Count} weapons of {Weapons.Values.Average():0}");

    public void Dispose() => game.Dispose();

    public int EvaluateNumber(string expression) => Convert.ToInt32(game.Evaluate(expression));

    public string EvaluateText(string expression) => $"{game.Evaluate(expression)}";

    public void Run(string script) => game.Run(script);

    /// <summary>
    /// Sends a request and waits for the response, which is then in the Lua variable "Answer". Returns false if the server rejected it.
    /// </summary>
    public bool Request(int request, params (string Name, object Value)[] parameters)
    {
        var words = parameters.Select(p => $", '{p.Name}', {(p.Value is string text ? $"'{text}'" : p.Value)}");
        game.Run($"Answer = nil Server.Request({request}, function(ok, _, data) Answer = ok and (data or true) end{string.Concat(words)})");
        game.Await(() => game.Evaluate("Answer ~= nil") is true);
        return game.Evaluate("Answer") is not false;
    }

    /// <summary>Recruits a corps into a slot of the line-up. Returns false if the server rejects it.</summary>
    public bool RecruitCorps(int kind, int slot)
    {
        if (!Buy(Recruit, ("baseId", kind)))
            return false;
        Corps[kind] = 1;
        game.Run($"Player.SetCorpsAt({slot}, Player.Corps({kind})) Player.SaveLineUp()");
        return true;
    }

    /// <summary>Draws a card. A corps goes into the line-up if that has a free slot.</summary>
    public bool DrawCard()
    {
        if (!Buy(DrawCards, ("count", 1)))
            return false;
        if (EvaluateText("Answer.cards[1].of") != "")
            return true;
        var kind = EvaluateNumber("Answer.cards[1].kind");
        Corps[kind] = 1;
        PlaceNewcomers();
        return true;
    }

    /// <summary>
    /// Puts corps from outside the line-up into its first free slots, whatever their army kind, as inexperienced players do.
    /// </summary>
    public void PlaceNewcomers() => game.Run("""
        local slot = 1
        for _, corps in ipairs(Player.AllCorps()) do
          while slot <= Player.SLOTS and Player.CorpsAt(slot) do slot = slot + 1 end
          if slot <= Player.SLOTS and not Player.SlotOf(corps) then Player.SetCorpsAt(slot, corps) end
        end
        Player.SaveLineUp()
        """);

    /// <summary>Trains the whole line-up by one level.</summary>
    public bool TrainLineUp()
    {
        game.Run("""
            Ids, Trained = {}, {}
            for slot = 1, Player.SLOTS do
              local corps = Player.CorpsAt(slot)
              if corps then Ids[#Ids + 1], Trained[corps.BaseId] = corps.CorpsId, true end
            end
            """);
        if (!Buy(Train, ("corps", EvaluateText("table.concat(Ids, ',')")), ("levels", 1)))
            return false;
        foreach (var kind in game.KeysOf("Trained"))
            Corps[kind]++;
        return true;
    }

    /// <summary>Trains a corps by one level.</summary>
    public bool TrainCorps(int kind)
    {
        var isDone = Buy(Train, ("corps", EvaluateText($"Player.Corps({kind}).CorpsId")), ("levels", 1));
        Corps[kind] += isDone ? 1 : 0;
        return isDone;
    }

    /// <summary>Forges a weapon, or upgrades it by one level.</summary>
    public bool UpgradeWeapon(int weapon)
    {
        var isDone = Buy(Forge, ("baseId", weapon));
        Weapons[weapon] = Weapons.GetValueOrDefault(weapon) + (isDone ? 1 : 0);
        return isDone;
    }

    public void ChooseHero(int hero) => Request(Lead, ("heroId", hero));

    /// <summary>Fights the battle that a script starts, and collects its reward from the server.</summary>
    /// <param name="skill">Null lets the game cast, and skips to the end unless <see cref="Watch"/> is set.</param>
    /// <returns>
    /// The enemy's strength in percent of the player's; and the fraction of the player's soldiers that is left or, after a defeat, the
    /// negative fraction of the enemy's health.
    /// </returns>
    public (int Enemy, float Margin) Fight(string script, ManualCastingSkill? skill = null)
    {
        game.StartFromScript(script);
        var result = FightToResult(skill);
        TestPlayerInput.Touch("Result/home");
        game.Await(() => (TestPlayerInput.Find("Home") ?? TestPlayerInput.Find("Challenge")) is not null);
        return result;
    }

    /// <summary>Fights the battle that is ready for deployment, up to its result screen. Returns what <see cref="Fight"/> does.</summary>
    public (int Enemy, float Margin) FightToResult(ManualCastingSkill? skill)
    {
        game.Run("Own, Enemy = require('Strength').OfSides(Battle.Current)");
        // An army of which the tower has left almost nothing counts as 0.
        var enemy = EvaluateNumber("math.floor(100 * (Enemy or 0) / math.max(1, Own))");
        var margin = FinishBattle(skill);
        game.StepUntil(() => TestPlayerInput.Find("Result") is not null);
        game.Await(() => margin < 0f || game.Evaluate("Server.HasPendingRequest()") is false);
        return (enemy, margin);
    }

    /// <summary>Fights the battle in the Lua variable "Fight" without the server, which would pay for a victory.</summary>
    /// <param name="levels">Levels added to all corps for this battle only.</param>
    /// <returns>The margin, as <see cref="Fight"/> returns it.</returns>
    public float FightWithoutReward(ManualCastingSkill? skill, int levels)
    {
        TrainAll(levels);
        game.StartFromScript("Reward, Fight.reward = Fight.reward, nil Battle.Start(Fight)");
        game.Director.SetServerRandom(random.Next());
        var margin = FinishBattle(skill);
        game.Leave();
        game.Run("Fight.reward = Reward");
        TrainAll(-levels);
        return margin;
    }

    /// <summary>Adds levels to all corps and their skills, only on the client; the server is not involved.</summary>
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
            // The screen sets the speed again for every wave.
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

    /// <summary>The living soldiers of a side, without supporting troops.</summary>
    private CUnit[] Living(Camp camp) =>
    [
        .. game.Troops(camp).Where(troop => !troop.SupportTroop).SelectMany(troop => troop.UnitsMap.Values)
            .Where(soldier => !soldier.UnitIsDead()),
    ];
}
