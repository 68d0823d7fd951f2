/*
 * Plays the bouts of one corps in a shared game and adds up how it did. Run loads a bout, notes
 * both sides' health, lets Hearing fight it, and has Judge read the result while the game still
 * holds that fight; only then does Hearing listen and leave. The totals grow from bout to bout, so
 * a second Run adds to the first.
 */
using GameHost;

namespace Bench;

/// <summary>All the bouts of one corps.</summary>
internal sealed class Trial(TestBattle game, Recruit corps)
{
    public Recruit Corps => corps;

    public Hearing Hearing { get; } = new(game, corps.Abilities);

    /// <summary>For each even bout, the share of its health that the winner has left; below 0 where the corps has lost.</summary>
    public List<float> Margins { get; } = [];

    public int Damage { get; private set; }

    public int Healing { get; private set; }

    public int Won => Margins.Count(margin => margin > 0);

    public bool IsFighting => Hearing.Faults.Count == 0 && Damage + Healing > 0;

    public bool IsLopsided => !corps.IsEnemyOnly && (Won == 0 || Won == Margins.Count);

    private Camp Side => corps.IsEnemyOnly ? Camp.Enemy : Camp.Self;

    public Trial Run(int firstSeed)
    {
        foreach (var (index, bout) in Bout.Of(corps).Index())
        {
            game.Load(bout.Definition(corps.IsEnemyOnly));
            // Taken between loading and fighting, since Judge measures the winner's remaining
            // health against it.
            var health = Enum.GetValues<Camp>().ToDictionary(camp => camp, HealthOf);
            var course = Hearing.Fight(firstSeed + index);
            Judge(bout, health);
            Hearing.Listen(course, firstSeed + index);
            Hearing.Leave();
        }
        return this;
    }

    private void Judge(Bout bout, Dictionary<Camp, int> healthAtStart)
    {
        var winner = (Camp)game.Logic.FightResult;
        // A win with 300 of 1200 health left gives 0.25, a loss to such a winner -0.25. Counting
        // at least 1 health keeps the sign when only summoned troops survive.
        if (bout.IsEven && game.Logic.IsOverFight)
            Margins.Add((winner == Side ? 1 : -1) * Math.Max(1f, HealthOf(winner)) / healthAtStart[winner]);
        // Uneven bouts count here too. HarmValue is subtracted, so a negative one raises Damage.
        foreach (var troop in game.Logic.m_BattlefieldReports.GetTroopData((int)Side).Where(troop => troop.Cid == corps.Id))
            (Damage, Healing) = (Damage - troop.HarmValue, Healing + troop.Treatment);
    }

    /// <summary>Without summoned troops, which have no place in the army.</summary>
    private int HealthOf(Camp camp) => game.Soldiers(camp).Where(s => s.m_placeID > 0 && !s.UnitIsDead()).Sum(soldier => soldier.CurHp);
}
