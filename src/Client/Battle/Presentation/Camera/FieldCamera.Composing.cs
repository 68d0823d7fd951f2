using System.Numerics;
using Engine;

namespace GameHost;

// What it shows while the player does not move it: all who fight, and for two moments only the thick of it.
public sealed partial class FieldCamera
{
    private const float SecondsBetweenSurveys = 0.1f;

    /// <summary>On each side of the picture, as a fraction of it.</summary>
    private const float Margin = 0.035f;

    /// <summary>From here a few soldiers fill the picture well enough.</summary>
    private const float NearestForAll = 27f;

    // It stays where it is while the best view is this similar, as fractions of that one's distance.
    private const float Sideways = 0.02f;
    private const float Farther = 0.07f;

    // The armies have met when this fraction of them has an enemy this near.
    private const float FractionInClash = 0.08f;
    private const float InReach = 3f;
    private const float SecondsOfClash = 2.6f;

    /// <summary>As a fraction of the usual distance.</summary>
    private const float CloseUpDistance = 0.5f;

    /// <summary>A close-up shows those who have the most others this near.</summary>
    private const float Thick = 6f;

    private readonly Framing framing = new();
    private readonly List<CUnit> soldiers = new(512);
    
    private BattlefieldLogic? fight;
    private IReadOnlyList<Vector3> places = [];
    private IReadOnlyList<UiObject> controls = [];
    private (int Width, int Height) window;
    private float nextSurvey;
    private bool hasShownClash, hasShownVictors;
    private float closeUpUntil;

    /// <summary>It holds still, since something is being aimed by what it shows.</summary>
    public bool IsHeld { get; set; }

    /// <summary>It is closer than usual, or on its way back.</summary>
    internal bool IsCloseUp => Time.Now < closeUpUntil + 1f;

    /// <summary>The largest part of the window that is clear of the controls.</summary>
    internal ScreenArea ClearArea =>
        ScreenArea.LargestClearOf(controls.Where(part => part.Exists() && FieldText.IsVisible(part)).Select(ScreenArea.Of));

    /// <summary>Shows these places between the controls, and forgets that the player has moved it.</summary>
    public void ShowPlaces(List<Vector3> places, List<UiObject> controls)
    {
        (this.places, this.controls, fight) = (places, controls, null);
        (IsSteered, IsHeld, window, closeUpUntil) = (false, false, default, 0f);
        Compose();
    }

    /// <summary>From now on it shows all who fight, and these places with them.</summary>
    public void FollowFight(BattlefieldLogic fight, List<Vector3> places, List<UiObject> controls)
    {
        (this.fight, this.places, this.controls) = (fight, places, controls);
        (hasShownClash, hasShownVictors) = (false, false);
    }

    private void Compose()
    {
        var isResized = window != (Screen.Width, Screen.Height);
        if (isResized)
            FitLens();
        else if (IsHeld || Time.RealNow < nextSurvey)
            return;
        nextSurvey = Time.RealNow + SecondsBetweenSurveys;
        Survey();
        if (!ShowsMoment())
            ShowAll(isResized);
    }

    private void FitLens()
    {
        window = (Screen.Width, Screen.Height);
        var aspect = (float)Screen.Width / Screen.Height;
        camera.FieldOfView = 2f * MathF.Atan(HalfDiagonal / MathF.Sqrt(1f + aspect * aspect)) * Angles.ToDegrees;
    }

    private void Survey()
    {
        soldiers.Clear();
        if (fight is null)
            return;
        foreach (var troop in fight.TroopObjDic.Values)
            foreach (var soldier in troop.UnitsMap.Values)
                if (BattleToolkits.IsFighting(soldier))
                    soldiers.Add(soldier);
    }

    private void ShowAll(bool isResized)
    {
        framing.Clear();
        foreach (var place in places)
            framing.Add(place, 0f);
        foreach (var soldier in soldiers)
            framing.Add(soldier.Position, soldier.m_height);
        if (framing.IsEmpty)
            return;
        // How steeply it looks follows from the distance, and the best distance from that.
        for (var i = 0; isResized && i < 8; i++)
            JumpTo(Best(NearestForAll));
        (wanted, pace) = (wanted.Leashed(Best(NearestForAll), Sideways, Farther), Calm);
    }

    private FieldView Best(float nearest) =>
        framing.Closest(wanted.Pitch(camera.FieldOfView), Lens.Of(camera, ClearArea, Margin), nearest);

    /// <summary>Comes closer when the armies meet, and when one has won.</summary>
    private bool ShowsMoment()
    {
        if (Time.Now < closeUpUntil)
            return true;
        if (fight is null || soldiers.Count == 0)
            return false;
        if (!hasShownVictors && fight.FightResult > 0)
        {
            hasShownVictors = true;
            CloseUp(soldiers.FindAll(soldier => soldier.m_camp == fight.FightResult), float.MaxValue);
            pace = Quick;
            return true;
        }
        if (!hasShownClash && soldiers.FindAll(HasEnemyInReach) is var fighting && fighting.Count > soldiers.Count * FractionInClash)
        {
            hasShownClash = true;
            CloseUp(fighting, SecondsOfClash);
            pace = Calm;
            return true;
        }
        return false;
    }

    /// <summary>Looks at where most of these stand together.</summary>
    private void CloseUp(List<CUnit> choice, float seconds)
    {
        if (choice.MaxBy(one => choice.Count(other => IsWithin(one, other, Thick))) is not { } middle)
            return;
        framing.Clear();
        framing.Add(middle.Position, middle.m_height);
        closeUpUntil = Time.Now + seconds;
        wanted = Best(MathF.Max(FieldView.Nearest, wanted.Distance * CloseUpDistance));
    }

    private static bool HasEnemyInReach(CUnit soldier) =>
        soldier.CurTargetUnit is { } enemy && enemy.IsAlive() && IsWithin(soldier, enemy, InReach);

    private static bool IsWithin(CUnit one, CUnit other, float radius) =>
        Vector3.DistanceSquared(one.Position, other.Position) < radius * radius;
}
