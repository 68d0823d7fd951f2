using System.Numerics;
using Engine;

namespace GameHost;

// What the camera shows while the player does not move it: all who fight, and for two moments only the thick of them.
public sealed partial class FieldCamera
{
    private const float SecondsBetweenSurveys = 0.1f;

    /// <summary>Space on each side of the picture, as a fraction of it.</summary>
    private const float Margin = 0.035f;

    /// <summary>From here a handful of soldiers fills the picture well enough.</summary>
    private const float NearestForAll = 27f;

    // The camera rests while the best view differs from its own by no more than this, as fractions of the distance.
    private const float Aside = 0.02f;
    private const float Farther = 0.07f;

    /// <summary>The camera moves quickly unless it comes closer than this, as a fraction of its distance.</summary>
    private const float Closer = 0.9f;

    /// <summary>The more steeply it looks down, the less do the names of the troops lie over those behind them.</summary>
    private const float TiltBeforeFight = 8f;

    // The armies have met when this fraction of all soldiers has an enemy this near.
    private const float FractionInClash = 0.08f;
    private const float InReach = 3f;
    private const float SecondsOfClash = 2.8f;

    /// <summary>A close-up shows its soldiers from as near as this fraction of the usual distance.</summary>
    private const float CloseUpDistance = 0.55f;

    // The close-up of the victors shows all around the one who has the most others this near. It shows larger crowds, each by this factor,
    // while that takes no more than this fraction of the usual distance.
    private const float CrowdRadius = 6f;
    private const float CrowdGrowth = 1.1f;
    private const float MaxCrowdDistance = 0.75f;

    /// <summary>The camera has come back from a close-up after these seconds.</summary>
    private const float SecondsOfReturn = 1.5f;

    private readonly Framing framing = new();
    private readonly List<CUnit> soldiers = new(512);
    private BattlefieldLogic? fight;
    private IReadOnlyList<Vector3> positions = [];
    private IReadOnlyList<UiObject> controls = [];
    private float nextSurvey, closeUpEnds, closeUpDistance;
    private bool haveMet;

    /// <summary>The camera holds still, since the player aims at something in its picture.</summary>
    public bool IsHeld
    {
        get;
        set
        {
            if (value && !field && !IsSteered)
                (targetView, glideRate) = (currentView, FastGlideRate);
            field = value;
        }
    }

    internal bool IsCloseUp => Time.Now < closeUpEnds + SecondsOfReturn;

    /// <summary>The largest part of the window that no control covers.</summary>
    internal ScreenArea ClearArea =>
        ScreenArea.LargestClearOf(controls.Where(part => part.Exists() && FloatingText.IsVisible(part)).Select(ScreenArea.Of));

    /// <summary>Jumps to a view of these places between the controls.</summary>
    public void ShowPlaces(List<Vector3> positions, List<UiObject> controls)
    {
        Begin(null, positions, controls);
        Compose(jumps: true);
    }

    /// <summary>From now on shows all who fight, and these places, between the controls.</summary>
    public void FollowFight(BattlefieldLogic fight, List<Vector3> positions, List<UiObject> controls) => Begin(fight, positions, controls);

    private void Begin(BattlefieldLogic? fight, List<Vector3> positions, List<UiObject> controls)
    {
        (this.fight, this.positions, this.controls) = (fight, positions, controls);
        (IsSteered, IsHeld, haveMet, closeUpEnds) = (false, false, false, 0f);
    }

    private void Compose(bool jumps)
    {
        if (!jumps && Time.RealNow < nextSurvey)
            return;
        nextSurvey = Time.RealNow + SecondsBetweenSurveys;
        Survey();
        if (!haveMet && soldiers.Count(HasEnemyInReach) > soldiers.Count * FractionInClash)
            (haveMet, closeUpEnds, closeUpDistance) = (true, Time.Now + SecondsOfClash, targetView.Distance * CloseUpDistance);
        if (IsHeld || fight is { IsFighting: true } && fight.GetSkip())
            return;
        if (fight is { FightResult: > 0 and var winner } && closeUpEnds < float.MaxValue)
            ShowVictors(winner);
        else if (Time.Now >= closeUpEnds)
            ShowAll(jumps);
        else if (closeUpEnds < float.MaxValue)
            ShowClash();
    }

    private void Survey()
    {
        soldiers.Clear();
        foreach (var troop in fight?.TroopObjDic.Values ?? Enumerable.Empty<CTroop>())
            soldiers.AddRange(troop.UnitsMap.Values.Where(BattleToolkits.IsFighting));
    }

    private void ShowAll(bool jumps)
    {
        framing.Clear();
        foreach (var position in positions)
            framing.Add(position, 0f, 0f, isNeeded: true);
        foreach (var soldier in soldiers)
            framing.Add(soldier.Position, soldier.m_height, soldier.m_collisionRadius, isNeeded: soldier.m_leader > 0);
        if (framing.IsEmpty)
            return;
        var best = BestView(NearestForAll);
        if (jumps)
            JumpTo(best);
        Follow(best);
    }

    /// <summary>Those who fight hand to hand, without the shooters and casters behind them.</summary>
    private void ShowClash()
    {
        if (FindView(HasEnemyInReach, closeUpDistance) is { } view)
            Follow(view);
    }

    private void ShowVictors(int winner)
    {
        soldiers.RemoveAll(soldier => soldier.m_camp != winner);
        if (soldiers.MaxBy(one => soldiers.Count(other => IsWithin(one, other, CrowdRadius))) is not { } middle)
            return;
        var (usual, nearest) = (targetView.Distance, targetView.Distance * CloseUpDistance);
        for (var radius = CrowdRadius; radius < FieldView.Farthest; radius *= CrowdGrowth)
        {
            var view = FindView(soldier => IsWithin(soldier, middle, radius), nearest)!.Value;
            if (radius > CrowdRadius && view.Distance > usual * MaxCrowdDistance)
                break;
            targetView = view;
        }
        (glideRate, closeUpEnds) = (QuickGlideRate, float.MaxValue);
    }

    private void Follow(in FieldView best)
    {
        targetView = targetView.Leashed(best, Aside, Farther);
        glideRate = targetView.Distance < currentView.Distance * Closer ? SlowGlideRate : QuickGlideRate;
    }

    /// <summary>The best view of the soldiers who are chosen; null when there are none.</summary>
    private FieldView? FindView(Func<CUnit, bool> isChosen, float nearest)
    {
        framing.Clear();
        foreach (var soldier in soldiers.Where(isChosen))
            framing.Add(soldier.Position, soldier.m_height, soldier.m_collisionRadius, isNeeded: true);
        return framing.IsEmpty ? null : BestView(nearest);
    }

    private FieldView BestView(float nearest)
    {
        var (view, lens) = (targetView with { Tilt = fight is null ? TiltBeforeFight : 0f }, Lens.Of(camera, ClearArea, Margin));
        // How steeply the camera looks follows from its distance, and the best distance from that.
        for (var i = 0; i < 8; i++)
        {
            var (target, distance) = framing.Closest(view.Pitch(camera.FieldOfView), lens, MathF.Max(nearest, FieldView.Nearest));
            view = (view with { Target = target, Distance = distance }).Allowed();
        }
        return view;
    }

    private static bool HasEnemyInReach(CUnit soldier) =>
        soldier.CurTargetUnit is { } enemy && enemy.IsAlive() && IsWithin(soldier, enemy, InReach);

    private static bool IsWithin(CUnit one, CUnit other, float radius) =>
        Vector3.DistanceSquared(one.Position, other.Position) < radius * radius;
}
