using System.Numerics;
using Engine;

namespace GameHost;

// What shows a commander's aim. Each camp has a marker for a skill and one for the skill that is linked to it.
public sealed partial class BattlefieldLogic
{
    /// <summary>The soldiers who are drawn as chosen.</summary>
    private readonly Dictionary<uint, CUnit> dictObj = [];

    private PerCamp<SkillTargetMarker>? targetMarkers;
    private PerCamp<SkillTargetMarker>? linkMarkers;

    public SceneObject? GetGoal(int camp) => targetMarkers?[camp].Object;

    public SceneObject? GetGoalLink(int camp) => linkMarkers?[camp].Object;

    public void SetGoalInfo(float radius, int rect, Vector3 position, bool show, int camp, int targetCamp) =>
        targetMarkers?[camp].Set(radius, rect, position, show, targetCamp);

    public void SetGoalLinkInfo(float radius, int rect, Vector3 position, bool show, int camp, int targetCamp) =>
        linkMarkers?[camp].Set(radius, rect, position, show, targetCamp);

    /// <summary>Lets the soldiers in an area stand out, in place of those who did before.</summary>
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
        targetMarkers = Markers("Sphere", isAcross: false);
        linkMarkers = Markers("Sphere_Link", isAcross: true);
    }

    private PerCamp<SkillTargetMarker> Markers(string name, bool isAcross) =>
        new(new SkillTargetMarker(Owner.Child(name), hasGreen: true, isAcross),
            new SkillTargetMarker(Owner.Child($"{name}_Op"), hasGreen: false, isAcross));
}
