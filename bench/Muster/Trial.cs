using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// All the bouts of one corps. A battle with the same seed goes the same way, so an ability has taken effect exactly if the battle
/// goes another way with that ability muted. Nothing in the rules has to tell of it.
/// </summary>
internal sealed class Trial(TestBattle game, Recruit corps)
{
    private const int StepsPerLook = 25;
    private const int MostLooks = (int)(300 / Time.FixedStep / StepsPerLook);

    public Recruit Corps => corps;

    /// <summary>For each even bout, the share of its health that the winner has left; below 0 where the corps has lost.</summary>
    public List<float> Margins { get; } = [];

    public int Damage { get; private set; }

    public int Healing { get; private set; }

    public HashSet<int> Silent { get; } = [.. corps.Abilities.Keys];

    /// <summary>Logged errors, and battles that did not end or did not repeat themselves.</summary>
    public List<string> Faults { get; } = [];

    public int Won => Margins.Count(margin => margin > 0);

    public bool IsFighting => Faults.Count == 0 && Damage + Healing > 0;

    public bool IsLopsided => !corps.IsEnemyOnly && (Won == 0 || Won == Margins.Count);

    private Camp Side => corps.IsEnemyOnly ? Camp.Enemy : Camp.Self;

    public Trial Run()
    {
        foreach (var (seed, bout) in Bout.Of(corps).Index())
        {
            game.Load(bout.Definition(corps.IsEnemyOnly));
            var health = Enum.GetValues<Camp>().ToDictionary(camp => camp, HealthOf);
            var course = Course(seed).ToList();
            Judge(bout, health);
            if (Silent.Count > 0)
                Listen(course, seed);
            game.Leave();
            Faults.AddRange(game.TakeErrors().Distinct());
        }
        return this;
    }

    private void Judge(Bout bout, Dictionary<Camp, int> healthAtStart)
    {
        var winner = (Camp)game.Logic.FightResult;
        if (!game.Logic.IsOverFight)
            Faults.Add($"This battle does not end: {bout.Definition(corps.IsEnemyOnly)}");
        else if (bout.IsEven)
            Margins.Add((winner == Side ? 1 : -1) * Math.Max(1f, HealthOf(winner)) / healthAtStart[winner]);
        foreach (var troop in game.Logic.m_BattlefieldReports.GetTroopData((int)Side).Where(troop => troop.Cid == corps.Id))
            (Damage, Healing) = (Damage - troop.HarmValue, Healing + troop.Treatment);
    }

    /// <summary>Fights the battle again without each ability that has been silent so far, until it leaves its course.</summary>
    private void Listen(List<int> course, int seed)
    {
        game.Restart();
        if (!Course(seed).SequenceEqual(course))
        {
            Faults.Add($"The same battle has gone another way the second time (bout {seed + 1}).");
            return;
        }
        foreach (var ability in Silent.ToList())
        {
            game.Restart();
            foreach (var soldier in game.Troops(Side).Where(troop => troop.Cid == corps.Id).SelectMany(troop => troop.UnitsMap.Values))
                Mute.Ability(soldier, ability);
            if (!Course(seed).SequenceEqual(course))
                Silent.Remove(ability);
        }
    }

    /// <summary>Fights the loaded battle for as long as somebody asks, and gives a digest of it twice a second.</summary>
    private IEnumerable<int> Course(int seed)
    {
        game.Fight(seed + 1);
        for (var look = 0; look < MostLooks && !game.Logic.IsOverFight; look++)
        {
            for (var step = 0; step < StepsPerLook && !game.Logic.IsOverFight; step++)
                game.Steps(1);
            yield return game.Director.TroopObjDic.Values.SelectMany(troop => troop.UnitsMap.Values)
                .Aggregate(0, (digest, soldier) => HashCode.Combine(digest, soldier.Position, soldier.CurHp));
        }
    }

    /// <summary>Without summoned troops, which have no place in the army.</summary>
    private int HealthOf(Camp camp) => game.Soldiers(camp).Where(s => s.m_placeID > 0 && !s.UnitIsDead()).Sum(soldier => soldier.CurHp);
}
