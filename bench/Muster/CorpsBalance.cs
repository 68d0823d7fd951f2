using GameHost;

namespace Bench;

/// <summary>Runs all test battles of one corps and collects the results.</summary>
internal sealed class CorpsBalance(TestBattle game, CorpsInfo corps)
{
    /// <summary>Difference from a plain corps, in percent, that still counts as fair. Other seeds change it by about 3.</summary>
    private const int MaxFairDeviation = 15;

    public CorpsInfo Corps => corps;

    public AbilityDetector Detector { get; } = new(game, corps.Abilities);

    /// <summary>For each even battle, the fraction of its health that the winner has left; negative if the corps has lost.</summary>
    public List<float> Margins { get; } = [];

    /// <summary>
    /// How much more health, in percent, an army has left with this corps than with a plain one. It should be low, since all corps have the
    /// same price. Null for corps that only enemies have.
    /// </summary>
    public int? RelativeStrengthPercent { get; private set; }

    public int Damage { get; private set; }

    public int Healing { get; private set; }

    public int Won => Margins.Count(margin => margin > 0);

    public bool IsFighting => Detector.Errors.Count == 0 && Damage + Healing > 0;

    public bool IsLopsided => !corps.IsEnemyOnly && (Won == 0 || Won == Margins.Count);

    public bool IsMispriced => Math.Abs(RelativeStrengthPercent ?? 0) > MaxFairDeviation;

    private Camp Side => corps.IsEnemyOnly ? Camp.Enemy : Camp.Self;

    public CorpsBalance Run(int firstSeed)
    {
        foreach (var (index, balanceBattle) in BalanceBattle.ForCorps(corps).Index())
        {
            var digests = Fight(balanceBattle, Side, firstSeed + index, Margins);
            foreach (var troop in game.Logic.m_BattlefieldReports.GetTroopData((int)Side).Where(troop => troop.Cid == corps.Id))
                (Damage, Healing) = (Damage - troop.HarmValue, Healing + troop.Treatment);
            Detector.FindActiveAbilities(digests, firstSeed + index);
            Detector.ExitBattle();
        }
        if (!corps.IsEnemyOnly)
            RelativeStrengthPercent = MeasureStrength(firstSeed);
        return this;
    }

    /// <summary>
    /// Calculates <see cref="RelativeStrengthPercent"/>. The same army can do better on one side than on the other, so each battle is
    /// fought from both.
    /// </summary>
    private int MeasureStrength(int firstSeed)
    {
        List<float> margins = [];
        foreach (var (index, balanceBattle) in BalanceBattle.MixedArmyBattles(corps).Index())
        {
            foreach (var side in (Camp[])[Camp.Self, Camp.Enemy])
            {
                Fight(balanceBattle, side, firstSeed + index, margins);
                Detector.ExitBattle();
            }
        }
        return (int)Math.Round(100 * margins.DefaultIfEmpty().Average());
    }

    /// <returns>The battle's digests, for <see cref="AbilityDetector.FindActiveAbilities"/>.</returns>
    private List<int> Fight(BalanceBattle balanceBattle, Camp side, int seed, List<float> margins)
    {
        game.Load(balanceBattle.Definition(testedArmyIsEnemy: side == Camp.Enemy));
        var health = Enum.GetValues<Camp>().ToDictionary(camp => camp, HealthOf);
        var digests = Detector.Fight(seed);
        var winner = (Camp)game.Logic.FightResult;
        if (balanceBattle.IsEven && game.Logic.IsOverFight)
            margins.Add((winner == side ? 1 : -1) * Math.Max(1f, HealthOf(winner)) / health[winner]);
        return digests;
    }

    /// <summary>Total health of a side's living soldiers, without summoned troops, which have no slot in the army.</summary>
    private int HealthOf(Camp camp) => game.Soldiers(camp).Where(s => s.m_placeID > 0 && !s.UnitIsDead()).Sum(soldier => soldier.CurHp);
}
