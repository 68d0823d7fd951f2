using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Detects soldiers who are stuck: they could reach an enemy, but have none in attack range, stay in place and do not attack. Soldiers that
/// never walk, or are held or moved by an effect, are ignored.
/// </summary>
internal sealed class JamDetector(BattlefieldLogic field)
{
    private const int StepsPerSample = 10;
    public const float SecondsPerSample = StepsPerSample * Time.FixedStep;

    /// <summary>Distance in metres from which a move counts as progress.</summary>
    private const float MinProgressDistance = 2.5f;

    /// <summary>
    /// Seconds without progress before a path to an enemy is searched: most soldiers stop only for a moment, and the search is expensive.
    /// </summary>
    private const float SecondsBeforeSearch = 2f;

    /// <summary>Fraction of his speed below which a running soldier counts as running in place.</summary>
    private const float MinRunFraction = 0.35f;

    private readonly ReachabilityMap map = new(field);
    private readonly Dictionary<uint, StuckRecord> stuckRecords = [];
    private int steps;

    /// <summary>The longest time in seconds that each soldier was stuck, by unit id.</summary>
    public Dictionary<uint, float> StuckSeconds { get; } = [];

    /// <summary>Total time in seconds that soldiers ran in place.</summary>
    public float SecondsRunningInPlace { get; private set; }

    public float MaxSecondsRunningInPlace { get; private set; }

    public OverlapDetector Overlaps { get; } = new(field);

    /// <summary>Updates the results. Must be called after every step.</summary>
    public void Sample()
    {
        if (++steps % StepsPerSample != 0)
            return;
        Overlaps.Sample();
        foreach (var soldier in field.GetBattleUnitMap().Values)
            stuckRecords[soldier.uID] = CanMove(soldier) ? UpdateRecord(soldier, stuckRecords.GetValueOrDefault(soldier.uID)) : default;
    }

    private StuckRecord UpdateRecord(CUnit soldier, StuckRecord stuckRecord)
    {
        var position = soldier.Position.ToGround();
        var stride = MinRunFraction * soldier.m_Speed_Update * SecondsPerSample;
        var isRunningInPlace = soldier.m_StatusManager.UnitIsRun() && Vector2.Distance(position, stuckRecord.LastSeen) < stride;
        var secondsInPlace = isRunningInPlace ? stuckRecord.SecondsRunningInPlace + SecondsPerSample : 0f;
        (SecondsRunningInPlace, MaxSecondsRunningInPlace) =
            (SecondsRunningInPlace + (isRunningInPlace ? SecondsPerSample : 0f), MathF.Max(MaxSecondsRunningInPlace, secondsInPlace));

        var seconds = stuckRecord.Seconds + SecondsPerSample;
        if (Vector2.Distance(position, stuckRecord.Position) > MinProgressDistance || HasEnemyInReach(soldier)
            || IsSearchDue(seconds) && !map.CanReachEnemy(soldier))
            return new StuckRecord(position, 0f, position, secondsInPlace);
        StuckSeconds[soldier.uID] = MathF.Max(seconds, StuckSeconds.GetValueOrDefault(soldier.uID));
        return new StuckRecord(stuckRecord.Position, seconds, position, secondsInPlace);
    }

    /// <summary>Whether to search a path now: once a second, after <see cref="SecondsBeforeSearch"/>.</summary>
    private static bool IsSearchDue(float seconds) =>
        seconds > SecondsBeforeSearch && (int)seconds > (int)(seconds - SecondsPerSample);

    private static bool CanMove(CUnit soldier) => ReachabilityMap.CanFight(soldier) && !soldier.m_BehaviorTreeReady
        && soldier.CheckUnitIsCanMove() && !soldier.m_attract && !soldier.m_CharmStatus && soldier.m_Speed_Update > 0f
        && !soldier.m_StatusManager.isInAction() && !soldier.m_StatusManager.isInSequenceSkill();

    private bool HasEnemyInReach(CUnit soldier)
    {
        foreach (var other in field.GetBattleUnitMap().Values)
            if (other.m_camp != soldier.m_camp && ReachabilityMap.CanFight(other) && ReachabilityMap.Reaches(soldier, other))
                return true;
        return false;
    }

    /// <param name="Position">Where the soldier last made progress.</param>
    /// <param name="Seconds">Time since then, in seconds.</param>
    /// <param name="SecondsRunningInPlace">Seconds that the soldier has now been running in place.</param>
    private readonly record struct StuckRecord(Vector2 Position, float Seconds, Vector2 LastSeen, float SecondsRunningInPlace);
}
