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

    /// <summary>The more steeply it looks down, the less do the names of the troops lie over those behind them.</summary>
    private const float TiltBeforeFight = 8f;

    // The armies have met when this fraction of all soldiers has an enemy this near.
    private const float FractionInClash = 0.08f;
    private const float InReach = 3f;
    private const float SecondsOfClash = 2.8f;

    /// <summary>The distance of a close-up, as a fraction of the usual one.</summary>
    private const float CloseUpDistance = 0.55f;

    /// <summary>A close-up shows the soldier who has the most others this near.</summary>
    private const float CrowdRadius = 6f;

    /// <summary>The camera has come back from a close-up after these seconds.</summary>
    private const float SecondsOfReturn = 1.5f;

    private readonly Framing framing = new();
    private readonly List<CUnit> soldiers = new(512);
    private BattlefieldLogic? fight;
    private IReadOnlyList<Vector3> positions = [];
    private IReadOnlyList<UiObject> controls = [];
    private float nextSurvey, closeUpEnds;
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
        var clash = FindFirstClash();
        if (IsHeld || fight is { IsFighting: true } && fight.GetSkip())
            return;
        if (fight is { FightResult: > 0 and var winner } && closeUpEnds < float.MaxValue)
            CloseUp(soldiers.FindAll(soldier => soldier.m_camp == winner), until: float.MaxValue, Quick);
        else if (clash.Count > 0)
            CloseUp(clash, Time.Now + SecondsOfClash, SlowGlideRate);
        else if (Time.Now >= closeUpEnds)
            ShowAll(jumps);
    }

    private void Survey()
    {
        soldiers.Clear();
        foreach (var troop in fight?.TroopObjDic.Values ?? Enumerable.Empty<CTroop>())
            soldiers.AddRange(troop.UnitsMap.Values.Where(BattleToolkits.IsFighting));
    }

    /// <summary>Those who are fighting when the armies first meet. Nobody before that, and nobody afterwards.</summary>
    private List<CUnit> FindFirstClash()
    {
        if (haveMet)
            return [];
        var fighting = soldiers.FindAll(HasEnemyInReach);
        haveMet = fighting.Count > soldiers.Count * FractionInClash;
        return haveMet ? fighting : [];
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
        // How steeply the camera looks follows from its distance, and the best distance from that.
        for (var i = 0; jumps && i < 8; i++)
            JumpTo(BestView(NearestForAll));
        targetView = targetView.Leashed(BestView(NearestForAll), Aside, Farther);
        glideRate = targetView.Distance > currentView.Distance ? Alert : SlowGlideRate;
    }

    private void CloseUp(List<CUnit> choice, float until, float pace)
    {
        if (choice.MaxBy(one => choice.Count(other => IsWithin(one, other, CrowdRadius))) is not { } middle)
            return;
        framing.Clear();
        foreach (var one in choice.Where(one => IsWithin(one, middle, CrowdRadius)))
            framing.Add(one.Position, one.m_height, one.m_collisionRadius, isNeeded: true);
        (targetView, this.glideRate) = (BestView(targetView.Distance * CloseUpDistance), pace);
        closeUpEnds = until;
    }

    private FieldView BestView(float nearest)
    {
        var usual = targetView with { Tilt = fight is null ? TiltBeforeFight : 0f };
        var lens = Lens.Of(camera, ClearArea, Margin);
        var (target, distance) = framing.Closest(usual.Pitch(camera.FieldOfView), lens, MathF.Max(nearest, FieldView.Nearest));
        return (usual with { Target = target, Distance = distance }).Allowed();
    }

    private static bool HasEnemyInReach(CUnit soldier) =>
        soldier.CurTargetUnit is { } enemy && enemy.IsAlive() && IsWithin(soldier, enemy, InReach);

    private static bool IsWithin(CUnit one, CUnit other, float radius) =>
        Vector3.DistanceSquared(one.Position, other.Position) < radius * radius;
}
