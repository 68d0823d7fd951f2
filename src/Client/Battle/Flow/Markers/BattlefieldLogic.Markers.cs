using System.Numerics;
using Engine;

namespace GameHost;

// Markers that show where a commander aims. Each camp has a marker for a skill and another for the skill that is linked to it.
public sealed partial class BattlefieldLogic
{
    /// <summary>Soldiers that are currently highlighted as targets.</summary>
    private readonly Dictionary<uint, CUnit> dictObj = [];

    private ValuePerCamp<SkillAreaMarker>? skillMarkers;
    private ValuePerCamp<SkillAreaMarker>? linkedSkillMarkers;

    public SceneObject? GetGoal(int camp) => skillMarkers?[camp].Object;

    public SceneObject? GetGoalLink(int camp) => linkedSkillMarkers?[camp].Object;

    /// <summary>Places the marker of an army skill: a circle, or a rectangle for a radius of 0.</summary>
    public void SetGoalInfo(float radius, int rect, Vector3 position, bool show, int camp, int targetCamp) =>
        skillMarkers?[camp].Set(radius, rect, position, show, targetCamp);

    /// <summary>Places the marker of a camp's linked skill.</summary>
    public void SetGoalLinkInfo(float radius, int rect, Vector3 position, bool show, int camp, int targetCamp) =>
        linkedSkillMarkers?[camp].Set(radius, rect, position, show, targetCamp);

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

    private void LoadBaton()
    {
        skillMarkers = Markers("Sphere", isAcross: false);
        linkedSkillMarkers = Markers("Sphere_Link", isAcross: true);
    }

    private ValuePerCamp<SkillAreaMarker> Markers(string name, bool isAcross) =>
        new(new SkillAreaMarker(Owner.Child(name), hasGreen: true, isAcross),
            new SkillAreaMarker(Owner.Child($"{name}_Op"), hasGreen: false, isAcross));
}
