using System.Numerics;
using Engine;

namespace GameHost;

// Markers that show where a commander aims. Each camp has a marker for a skill and another for the skill that is linked to it.
public sealed partial class BattlefieldLogic
{
    /// <summary>Minimum height of a giant. From the ground behind his upper half, most skills would miss him.</summary>
    private const float GiantHeight = 4f;

    /// <summary>Soldiers that are currently highlighted as targets.</summary>
    private readonly Dictionary<uint, CUnit> dictObj = [];

    private ValuePerCamp<SkillAreaMarker>? skillMarkers;
    private ValuePerCamp<SkillAreaMarker>? linkedSkillMarkers;

    internal IEnumerable<CUnit> HighlightedSoldiers => dictObj.Values;

    public SceneObject? GetGoal(int camp) => skillMarkers?[camp].Object;

    public SceneObject? GetGoalLink(int camp) => linkedSkillMarkers?[camp].Object;

    /// <summary>
    /// Returns where a skill should land if the player points at a place on the ground: there or, if a boss or giant of the affected camp
    /// hides it from the camera, where that soldier stands. Other soldiers are too small to matter, and a marker that jumps from one to the
    /// next would be hard to aim.
    /// </summary>
    public Vector3 FindAimPoint(Vector3 ground, int targetCamp)
    {
        var eye = Camera.Main!.Owner.Position;
        var sight = new Ray(eye, (ground - eye).Normalized());
        var (aim, nearest) = (ground, float.PositiveInfinity);
        foreach (var unit in unitMap.Values)
        {
            var isTarget = IsBossOrGiant(unit) && unit.IsValidTarget() && (targetCamp == CampIds.Both || unit.m_camp == targetCamp);
            if (isTarget && unit.Owner.Get<ModelRenderer>()!.Raycast(sight, out var distance) && distance < nearest)
                (aim, nearest) = (unit.Position with { Y = ground.Y }, distance);
        }
        return aim;
    }

    /// <summary>
    /// Places the marker of an army skill: a circle, or a rectangle for a radius of 0. It stays hidden while the fight is skipped.
    /// </summary>
    public void SetGoalInfo(float radius, int rect, Vector3 position, bool show, int camp, int targetCamp) =>
        skillMarkers?[camp].Set(radius, rect, position, show && !SkipStatus, targetCamp);

    /// <summary>Places the marker of a camp's linked skill, like <see cref="SetGoalInfo"/>.</summary>
    public void SetGoalLinkInfo(float radius, int rect, Vector3 position, bool show, int camp, int targetCamp) =>
        linkedSkillMarkers?[camp].Set(radius, rect, position, show && !SkipStatus, targetCamp);

    /// <summary>Highlights the soldiers in an area, and ends the previous highlight.</summary>
    public void SetSelectUnitInfo(
        float radius, int rect, Vector3 position, bool show, int senderCamp, int targetCamp, CollectionAnchors anchor)
    {
        foreach (var unit in dictObj.Values)
            unit.GetShaderColorController()?.SetRenderQueueInit();
        dictObj.Clear();
        if (!show || GetGoal(senderCamp) is not { } marker)
            return;
        m_skillLogic.GetDestinationObjects(position, rect, radius, dictObj, marker, targetCamp, 0, anchor);
        foreach (var unit in dictObj.Values)
            unit.GetShaderColorController()?.SetSelectRenderQueue();
    }

    private static bool IsBossOrGiant(CUnit unit) => unit.m_height >= GiantHeight || unit is { m_Troop.BossTroop: true, m_leader: > 0 };

    private void HideMarkers()
    {
        foreach (var marker in new[] { skillMarkers?.Own, skillMarkers?.Enemy, linkedSkillMarkers?.Own, linkedSkillMarkers?.Enemy })
            marker?.Object?.Active = false;
    }

    private void LoadBaton()
    {
        skillMarkers = Markers("Sphere", isAcross: false);
        linkedSkillMarkers = Markers("Sphere_Link", isAcross: true);
    }

    private ValuePerCamp<SkillAreaMarker> Markers(string name, bool isAcross) =>
        new(new SkillAreaMarker(Owner.Child(name), hasGreen: true, isAcross),
            new SkillAreaMarker(Owner.Child($"{name}_Op"), hasGreen: false, isAcross));
}
