namespace Bench;

/// <summary>Does in the city what the game advises.</summary>
internal sealed class CityErrands
{
    private const string Den = "boss", Arena = "arena";

    /// <summary>A warlord keeps his wounds, so the player comes again until he falls, but at most this many times.</summary>
    private const int MaxFightsForWarlord = 12;

    private readonly TestBattle game;
    private readonly SimulatedPlayer player;
    private readonly AdviceReader reader;
    private readonly AdviceLog log;
    private readonly AdvisedFights fights;
    private readonly bool isEager;
    private readonly Dictionary<string, Action> errands;

    /// <param name="isEager">
    /// Whether the player repeats each purchase as long as he can pay for it; otherwise only while an arrow on that screen tells him to.
    /// </param>
    public CityErrands(TestBattle game, SimulatedPlayer player, AdviceReader reader, AdviceLog log, AdvisedFights fights, bool isEager)
    {
        (this.game, this.player, this.reader, this.log, this.fights, this.isEager) = (game, player, reader, log, fights, isEager);
        errands = new Dictionary<string, Action>
        {
            ["shields"] = () => player.Run("AdviceFacts.PutShieldsInFront()"),
            ["lineUp"] = player.PlaceNewcomers,
            ["train"] = () => Buy(facts => facts.CanTrain, player.TrainLineUp),
            ["recruit"] = () => Buy(facts => facts.CanRecruit, player.DrawCard),
            ["forge"] = () => Buy(facts => facts.CanForge, UpgradeLowestWeapon),
            ["sharpen"] = () => Buy(facts => facts.CanSharpen, UpgradeLowestWeapon),
            ["arena"] = () => Challenge(Arena),
            ["earn"] = () => Challenge(Den),
            ["world"] = HuntMonster,
        };
    }

    /// <summary>Touches the building at which an arrow points, and does there what its text says.</summary>
    public void Follow(AdviceArrow arrow)
    {
        // The world map takes long to load, and is not needed to fight its monsters.
        if (arrow.Part != "world")
        {
            TestPlayerInput.Touch($"Home/{arrow.Part}");
            game.Await(() => reader.Screen is not ("" or "Home"));
            game.Steps(4);
            if (reader.FindArrow() is { } next)
                log.Judge(next.Text);
        }
        Follow(arrow.Text);
    }

    /// <summary>Does what a sentence says. Returns false if that is nothing for the city.</summary>
    public bool Follow(AdviceText sentence)
    {
        if (!errands.TryGetValue(sentence.Subject, out var errand))
            return false;
        errand();
        return true;
    }

    /// <summary>Whether a sentence advises something that is done in the city.</summary>
    public bool Knows(AdviceText sentence) => errands.ContainsKey(sentence.Subject);

    private void Buy(Func<PlayerFacts, bool> isPossible, Func<bool> buy)
    {
        do
        {
            if (!isPossible(reader.ReadFacts()) || !buy())
                return;
            game.Steps(4);
        }
        while (isEager || reader.FindArrow() is not null);
    }

    /// <summary>Forges the next missing weapon, or else raises the lowest level.</summary>
    private bool UpgradeLowestWeapon() => player.UpgradeWeapon(PlayerProfile.Lowest(player.Weapons, player.WeaponSet));

    private void Challenge(string name)
    {
        var stage = StageOf(name);
        for (var fight = 0; fight < MaxFightsForWarlord && StageOf(name) == stage; fight++)
        {
            game.Run($"Challenges.Open '{name}'");
            TestPlayerInput.Touch("Challenge/march");
            if (!fights.Fight($"{name} {stage}"))
                return;
        }
    }

    private int StageOf(string challenge) => player.EvaluateNumber($"Challenges.State('{challenge}').stage");

    private void HuntMonster()
    {
        var hunt = new MonsterHunt(player);
        if (!hunt.FindEasyPrey())
            return;
        hunt.March();
        game.Run(MonsterHunt.StartFight);
        fights.Fight("world");
    }
}
