using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Watches a fight for soldiers without headway: they could get at an enemy, but have none in reach, do not leave their place and do
/// not attack. Who is held or led by an effect, or never walks, is left out.
/// </summary>
internal sealed class JamWatch(BattlefieldLogic field)
{
    private const int StepsPerLook = 10;
    public const float SecondsPerLook = StepsPerLook * Time.FixedStep;

    /// <summary>He leaves his place when he gets so far from it.</summary>
    private const float Headway = 2.5f;

    /// <summary>Most soldiers stop for a moment only, and the ground need not be searched for them.</summary>
    private const float SecondsBeforeSearch = 2f;

    /// <summary>The share of his speed below which he runs on the spot.</summary>
    private const float SlowestRun = 0.35f;

    private readonly OpenGround ground = new(field);
    private readonly Dictionary<uint, Stay> stays = [];
    private int steps;

    /// <summary>For how many seconds a soldier was without headway, at most.</summary>
    public Dictionary<uint, float> WithoutHeadway { get; } = [];

    /// <summary>For how many seconds soldiers ran on the spot, all together.</summary>
    public float OnTheSpot { get; private set; }

    public float LongestOnTheSpot { get; private set; }

    public SlideWatch Slides { get; } = new(field);

    /// <summary>To be called after every step.</summary>
    public void Look()
    {
        if (++steps % StepsPerLook != 0)
            return;
        Slides.Look();
        foreach (var soldier in field.GetBattleUnitMap().Values)
            stays[soldier.uID] = IsFreeToGo(soldier) ? LookAt(soldier, stays.GetValueOrDefault(soldier.uID)) : default;
    }

    private Stay LookAt(CUnit soldier, Stay stay)
    {
        var place = soldier.Position.OnGround();
        var stride = SlowestRun * soldier.m_Speed_Update * SecondsPerLook;
        var runsOnTheSpot = soldier.m_StatusManager.UnitIsRun() && Vector2.Distance(place, stay.LastSeen) < stride;
        var onTheSpot = runsOnTheSpot ? stay.OnTheSpot + SecondsPerLook : 0f;
        (OnTheSpot, LongestOnTheSpot) = (OnTheSpot + (runsOnTheSpot ? SecondsPerLook : 0f), MathF.Max(LongestOnTheSpot, onTheSpot));

        var seconds = stay.Seconds + SecondsPerLook;
        if (Vector2.Distance(place, stay.Place) > Headway || HasEnemyInReach(soldier) || IsTimeToSearch(seconds) && !ground.LeadsToEnemy(soldier))
            return new Stay(place, 0f, place, onTheSpot);
        WithoutHeadway[soldier.uID] = MathF.Max(seconds, WithoutHeadway.GetValueOrDefault(soldier.uID));
        return new Stay(stay.Place, seconds, place, onTheSpot);
    }

    /// <summary>Once a second.</summary>
    private static bool IsTimeToSearch(float seconds) =>
        seconds > SecondsBeforeSearch && (int)seconds > (int)(seconds - SecondsPerLook);

    private static bool IsFreeToGo(CUnit soldier) => OpenGround.IsInPlay(soldier) && !soldier.m_BehaviorTreeReady
        && soldier.CheckUnitIsCanMove() && !soldier.m_attract && !soldier.m_CharmStatus && soldier.m_Speed_Update > 0f
        && !soldier.m_StatusManager.isInAction() && !soldier.m_StatusManager.isInSequenceSkill();

    private bool HasEnemyInReach(CUnit soldier)
    {
        foreach (var other in field.GetBattleUnitMap().Values)
            if (other.m_camp != soldier.m_camp && OpenGround.IsInPlay(other) && OpenGround.Reaches(soldier, other))
                return true;
        return false;
    }

    /// <param name="Place">Where he has been for so many seconds.</param>
    /// <param name="OnTheSpot">For so many seconds he has been running without getting anywhere.</param>
    private readonly record struct Stay(Vector2 Place, float Seconds, Vector2 LastSeen, float OnTheSpot);
}
