using GameHost;

namespace Bench;

/// <summary>All the bouts of one corps.</summary>
internal sealed class CorpsBalance(TestBattle game, CorpsInfo corps)
{
    /// <summary>So much more or less than a plain corps is still fair. Other seeds move it by about 3.</summary>
    private const int MaxFairDeviation = 15;

    public CorpsInfo Corps => corps;

    public AbilityDetector Hearing { get; } = new(game, corps.Abilities);

    /// <summary>For each even bout, the share of its health that the winner has left; below 0 where the corps has lost.</summary>
    public List<float> Margins { get; } = [];

    /// <summary>
    /// How much more health, in percent, an army has left with him than with a plain corps. All are drawn at one price, so it should be
    /// little; the enemy's own have none.
    /// </summary>
    public int? RelativeStrengthPercent { get; private set; }

    public int Damage { get; private set; }

    public int Healing { get; private set; }

    public int Won => Margins.Count(margin => margin > 0);

    public bool IsFighting => Hearing.Errors.Count == 0 && Damage + Healing > 0;

    public bool IsLopsided => !corps.IsEnemyOnly && (Won == 0 || Won == Margins.Count);

    public bool IsMispriced => Math.Abs(RelativeStrengthPercent ?? 0) > MaxFairDeviation;

    private Camp Side => corps.IsEnemyOnly ? Camp.Enemy : Camp.Self;

    public CorpsBalance Run(int firstSeed)
    {
        foreach (var (index, balanceBattle) in BalanceBattle.ForCorps(corps).Index())
        {
            var course = Fight(balanceBattle, Side, firstSeed + index, Margins);
            foreach (var troop in game.Logic.m_BattlefieldReports.GetTroopData((int)Side).Where(troop => troop.Cid == corps.Id))
                (Damage, Healing) = (Damage - troop.HarmValue, Healing + troop.Treatment);
            Hearing.FindActiveAbilities(course, firstSeed + index);
            Hearing.ExitBattle();
        }
        if (!corps.IsEnemyOnly)
            RelativeStrengthPercent = MeasureStrength(firstSeed);
        return this;
    }

    /// <summary>The same army can fare better on one side than on the other, so each battle is fought from both.</summary>
    private int MeasureStrength(int firstSeed)
    {
        List<float> margins = [];
        foreach (var (index, balanceBattle) in BalanceBattle.MixedArmyBattles(corps).Index())
        {
            foreach (var side in (Camp[])[Camp.Self, Camp.Enemy])
            {
                Fight(balanceBattle, side, firstSeed + index, margins);
                Hearing.ExitBattle();
            }
        }
        return (int)Math.Round(100 * margins.DefaultIfEmpty().Average());
    }

    /// <returns>The course of the battle, for <see cref="AbilityDetector.FindActiveAbilities"/>.</returns>
    private List<int> Fight(BalanceBattle balanceBattle, Camp side, int seed, List<float> margins)
    {
        game.Load(balanceBattle.Definition(sideIsEnemy: side == Camp.Enemy));
        var health = Enum.GetValues<Camp>().ToDictionary(camp => camp, HealthOf);
        var course = Hearing.Fight(seed);
        var winner = (Camp)game.Logic.FightResult;
        if (balanceBattle.IsEven && game.Logic.IsOverFight)
            margins.Add((winner == side ? 1 : -1) * Math.Max(1f, HealthOf(winner)) / health[winner]);
        return course;
    }

    /// <summary>Without summoned troops, which have no place in the army.</summary>
    private int HealthOf(Camp camp) => game.Soldiers(camp).Where(s => s.m_placeID > 0 && !s.UnitIsDead()).Sum(soldier => soldier.CurHp);
}
