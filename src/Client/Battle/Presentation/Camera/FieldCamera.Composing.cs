using System.Numerics;
using Engine;

namespace GameHost;

// The automatic view. It shows all fighting soldiers, with close-ups when large armies first meet and of the winners. It is also updated
// while the player looks at something else, so that the camera can return to it at any time.
public sealed partial class FieldCamera
{
    private const float UpdateInterval = 0.1f;

    /// <summary>Free space between the soldiers and each edge of the image, as a fraction of the image's size.</summary>
    private const float Margin = 0.035f;

    /// <summary>Minimum distance of the camera while it shows all soldiers. From here even a few of them fill the image.</summary>
    private const float MinOverviewDistance = 27f;

    /// <summary>
    /// The camera stays still while its target is no farther than this from the best target, as a fraction of the distance.
    /// </summary>
    private const float SidewaysTolerance = 0.02f;

    /// <summary>The camera stays still while its distance exceeds the best distance by no more than this fraction.</summary>
    private const float DistanceTolerance = 0.07f;

    /// <summary>
    /// The camera moves closer at the slow rate ApproachGlideRate when the distance of its target pose is below this fraction of its
    /// current distance.
    /// </summary>
    private const float ApproachFraction = 0.9f;

    /// <summary>
    /// Degrees by which the camera looks down more steeply during deployment than in the fight. The names of troops then cover less of the
    /// troops behind them.
    /// </summary>
    private const float TiltBeforeFight = 8f;

    // The armies count as having met when this fraction of all soldiers has an enemy within ClashDistance.
    // The camera then shows a close-up.
    private const float FractionInClash = 0.08f;
    private const float ClashDistance = 3f;
    private const float SecondsOfClash = 2.8f;

    /// <summary>Minimum number of soldiers for that close-up. The usual view of a smaller battle is close enough.</summary>
    private const int MinSoldiersForClash = 150;

    /// <summary>Minimum distance of the camera in a close-up, as a fraction of its distance before.</summary>
    private const float CloseUpDistance = 0.55f;

    // Radius of the group that the final close-up shows, around the winner with the most neighbours. It grows by the factor CrowdGrowth
    // until the camera would be farther away than MaxCrowdDistance, a fraction of the usual distance.
    private const float CrowdRadius = 6f;
    private const float CrowdGrowth = 1.1f;
    private const float MaxCrowdDistance = 0.75f;

    /// <summary>
    /// Seconds that the camera needs to return from a close-up to the usual view. Until then <see cref="IsCloseUp"/> stays true.
    /// </summary>
    private const float SecondsOfReturn = 1.5f;

    private readonly CrowdCameraFitter crowdFitter = new();
    private readonly List<CUnit> soldiers = new(512);
    private BattlefieldCameraPose automaticPose = new(Vector3.Zero, BattlefieldCameraPose.MaxDistance);
    private BattlefieldLogic? fight;
    private IReadOnlyList<Vector3> positions = [];
    private IReadOnlyList<UiObject> controls = [];
    private float nextUpdate, closeUpEnds, clashDistance;

    /// <summary>
    /// Distance of the automatic view while both armies were fighting. The result comes a moment after the last blow, and until then the
    /// view already adapts to the winners.
    /// </summary>
    private float distanceInFight;

    private bool haveMet;

    internal bool IsCloseUp => Time.Now < closeUpEnds + SecondsOfReturn;

    private bool AreWinnersShown => closeUpEnds == float.MaxValue;

    /// <summary>The largest rectangle of the window that no control of the interface covers.</summary>
    internal ScreenRect ClearArea =>
        ScreenRect.FindLargestFree(controls.Where(part => part.Exists() && FloatingText.IsVisible(part)).Select(ScreenRect.Of));

    /// <summary>Jumps to a view that shows the given positions in the part of the window that the given controls leave free.</summary>
    public void ShowPlaces(List<Vector3> positions, List<UiObject> controls)
    {
        Begin(null, positions, controls);
        UpdateAutomaticView(jumps: true);
    }

    /// <summary>
    /// Keeps all fighting soldiers and the given positions in view from now on,
    /// in the part of the window that the given controls leave free.
    /// </summary>
    public void FollowFight(BattlefieldLogic fight, List<Vector3> positions, List<UiObject> controls) => Begin(fight, positions, controls);

    /// <summary>Jumps to the automatic view of all soldiers, also if the player has moved the camera.</summary>
    public void JumpToArmies()
    {
        ReleaseControl();
        closeUpEnds = 0f;
        UpdateAutomaticView(jumps: true);
    }

    private void Begin(BattlefieldLogic? fight, List<Vector3> positions, List<UiObject> controls)
    {
        this.fight = fight;
        this.positions = positions;
        this.controls = controls;
        haveMet = false;
        closeUpEnds = 0f;
        distanceInFight = automaticPose.Distance;
        ReleaseControl();
    }

    private void ReleaseControl()
    {
        IsMovedByPlayer = false;
        secondsLost = float.PositiveInfinity;
        pressedAt = null; // A drag that is still going on would move the new view.
    }

    private void UpdateAutomaticView(bool jumps)
    {
        if (!jumps && Time.RealNow < nextUpdate)
            return;
        nextUpdate = Time.RealNow + UpdateInterval;
        CollectSoldiers();
        if (!jumps)
            ReturnWhenViewIsLost();
        if (!haveMet && soldiers.Count(HasEnemyInReach) > soldiers.Count * FractionInClash)
        {
            haveMet = true;
            if (soldiers.Count >= MinSoldiersForClash)
                (closeUpEnds, clashDistance) = (Time.Now + SecondsOfClash, automaticPose.Distance * CloseUpDistance);
        }
        if (fight is { FightResult: 0 } && fight.GetSkip())
            return;
        if (fight is { FightResult: > 0 and var winner })
            ShowWinners(winner);
        else if (Time.Now >= closeUpEnds)
            ShowAll(jumps);
        else
            ShowClash();
        if (soldiers.Exists(soldier => soldier.m_camp != soldiers[0].m_camp))
            distanceInFight = automaticPose.Distance;
        if (!StaysInPlayerView)
            MoveToAutomaticView(jumps);
    }

    private void MoveToAutomaticView(bool jumps)
    {
        if (jumps)
        {
            JumpTo(automaticPose);
            return;
        }
        targetPose = automaticPose;
        var isApproaching = !AreWinnersShown && targetPose.Distance < currentPose.Distance * ApproachFraction;
        glideRate = isApproaching ? ApproachGlideRate : GlideRate;
    }

    private void CollectSoldiers()
    {
        soldiers.Clear();
        foreach (var troop in fight?.TroopObjDic.Values ?? Enumerable.Empty<CTroop>())
            soldiers.AddRange(troop.UnitsMap.Values.Where(BattleToolkits.IsFighting));
    }

    private void ShowAll(bool jumps)
    {
        crowdFitter.Clear();
        foreach (var position in positions)
            crowdFitter.Add(position, 0f, 0f, isNeeded: true);
        foreach (var soldier in soldiers)
            AddToView(soldier, isNeeded: soldier.m_leader > 0);
        if (crowdFitter.IsEmpty)
            return;
        var best = BestPose(MinOverviewDistance);
        automaticPose = jumps ? best : Follow(best);
    }

    /// <summary>
    /// Limits the automatic view to the soldiers in close combat, without the shooters and casters behind them. The camera does not follow
    /// while the player has moved it.
    /// </summary>
    private void ShowClash()
    {
        if (FindPose(HasEnemyInReach, clashDistance) is { } pose)
            automaticPose = Follow(pose);
    }

    /// <summary>Moves the camera to the winners once, also if the player has moved it. Waits until nothing is touched.</summary>
    private void ShowWinners(int winner)
    {
        if (AreWinnersShown || Input.Touches.Count > 0)
            return;
        soldiers.RemoveAll(soldier => soldier.m_camp != winner);
        if (soldiers.MaxBy(soldier => soldiers.Count(other => IsWithin(soldier, other, CrowdRadius))) is not { } middle)
            return;
        var minDistance = distanceInFight * CloseUpDistance;
        for (var radius = CrowdRadius; radius < BattlefieldCameraPose.MaxDistance; radius *= CrowdGrowth)
        {
            var pose = FindPose(soldier => IsWithin(soldier, middle, radius), minDistance)!.Value;
            if (radius > CrowdRadius && pose.Distance > distanceInFight * MaxCrowdDistance)
                break;
            automaticPose = pose;
        }
        closeUpEnds = float.MaxValue;
        ReleaseControl();
    }

    private BattlefieldCameraPose Follow(in BattlefieldCameraPose best) =>
        automaticPose.ClampedTo(best, SidewaysTolerance, DistanceTolerance);

    /// <summary>
    /// Returns the closest pose, from at least <paramref name="minDistance"/>, that shows all soldiers that isChosen accepts; null if there
    /// are none.
    /// </summary>
    private BattlefieldCameraPose? FindPose(Func<CUnit, bool> isChosen, float minDistance)
    {
        crowdFitter.Clear();
        foreach (var soldier in soldiers.Where(isChosen))
            AddToView(soldier, isNeeded: true);
        return crowdFitter.IsEmpty ? null : BestPose(minDistance);
    }

    /// <summary>Adds a soldier to the crowd that must be visible, with the space in which it can be displayed.</summary>
    private void AddToView(CUnit soldier, bool isNeeded) =>
        crowdFitter.Add(soldier.Position, soldier.m_height, soldier.m_collisionRadius + VisualSpacing.MaxOffset, isNeeded);

    private BattlefieldCameraPose BestPose(float minDistance)
    {
        var pose = automaticPose with { Tilt = fight is null ? TiltBeforeFight : 0f };
        var frustumTangents = FrustumTangents.Of(camera, ClearArea, Margin);
        // The camera's pitch depends on its distance, and the best distance on its pitch: repeat until both match.
        for (var i = 0; i < 8; i++)
        {
            var (target, distance) = crowdFitter.FindClosestView(
                pose.Pitch(camera.FieldOfView), frustumTangents, MathF.Max(minDistance, BattlefieldCameraPose.MinDistance));
            pose = (pose with { Target = target, Distance = distance }).Clamped();
        }
        return pose;
    }

    private static bool HasEnemyInReach(CUnit soldier) =>
        soldier.CurTargetUnit is { } enemy && enemy.IsAlive() && IsWithin(soldier, enemy, ClashDistance);

    private static bool IsWithin(CUnit soldier, CUnit other, float radius) =>
        Vector3.DistanceSquared(soldier.Position, other.Position) < radius * radius;
}
