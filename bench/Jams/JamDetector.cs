using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Watches a fight for soldiers without headway: they could get at an enemy, but have none in reach, do not leave their place and do
/// not attack. Who is held or led by an effect, or never walks, is left out.
/// </summary>
internal sealed class JamDetector(BattlefieldLogic field)
{
    private const int StepsPerSample = 10;
    public const float SecondsPerSample = StepsPerSample * Time.FixedStep;

    /// <summary>He leaves his place when he gets so far from it.</summary>
    private const float MinProgressDistance = 2.5f;

    /// <summary>Most soldiers stop for a moment only, and the ground need not be searched for them.</summary>
    private const float SecondsBeforeSearch = 2f;

    /// <summary>The share of his speed below which he runs on the spot.</summary>
    private const float MinRunFraction = 0.35f;

    private readonly ReachabilityMap map = new(field);
    private readonly Dictionary<uint, StuckRecord> stuckRecords = [];
    private int steps;

    /// <summary>For how many seconds a soldier was without headway, at most.</summary>
    public Dictionary<uint, float> StuckSeconds { get; } = [];

    /// <summary>For how many seconds soldiers ran on the spot, all together.</summary>
    public float SecondsRunningInPlace { get; private set; }

    public float MaxSecondsRunningInPlace { get; private set; }

    public OverlapDetector Slides { get; } = new(field);

    /// <summary>To be called after every step.</summary>
    public void Sample()
    {
        if (++steps % StepsPerSample != 0)
            return;
        Slides.Sample();
        foreach (var soldier in field.GetBattleUnitMap().Values)
            stuckRecords[soldier.uID] = CanMove(soldier) ? LookAt(soldier, stuckRecords.GetValueOrDefault(soldier.uID)) : default;
    }

    private StuckRecord LookAt(CUnit soldier, StuckRecord stuckRecord)
    {
        var position = soldier.Position.ToGround();
        var stride = MinRunFraction * soldier.m_Speed_Update * SecondsPerSample;
        var runsOnTheSpot = soldier.m_StatusManager.UnitIsRun() && Vector2.Distance(position, stuckRecord.LastSeen) < stride;
        var onTheSpot = runsOnTheSpot ? stuckRecord.OnTheSpot + SecondsPerSample : 0f;
        (SecondsRunningInPlace, MaxSecondsRunningInPlace) =
            (SecondsRunningInPlace + (runsOnTheSpot ? SecondsPerSample : 0f), MathF.Max(MaxSecondsRunningInPlace, onTheSpot));

        var seconds = stuckRecord.Seconds + SecondsPerSample;
        if (Vector2.Distance(position, stuckRecord.Place) > MinProgressDistance || HasEnemyInReach(soldier) || IsSearchDue(seconds)
            && !map.CanReachEnemy(soldier))
            return new StuckRecord(position, 0f, position, onTheSpot);
        StuckSeconds[soldier.uID] = MathF.Max(seconds, StuckSeconds.GetValueOrDefault(soldier.uID));
        return new StuckRecord(stuckRecord.Place, seconds, position, onTheSpot);
    }

    /// <summary>Once a second.</summary>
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

    /// <param name="Place">Where he has been for so many seconds.</param>
    /// <param name="OnTheSpot">For so many seconds he has been running without getting anywhere.</param>
    private readonly record struct StuckRecord(Vector2 Place, float Seconds, Vector2 LastSeen, float OnTheSpot);
}
