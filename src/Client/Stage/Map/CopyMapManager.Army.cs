using System.Numerics;
using Engine;
using Zaro;

namespace GameHost;

/// <summary>Sending the army, and what it shows: its effects, and the arrow that guides it.</summary>
public sealed partial class CopyMapManager
{
    private const int PositionRequest = 312;

    /// <summary>So near to the ground an army steps onto it by itself.</summary>
    private const float GroundTolerance = 2f;

    private bool bIsCheckArrowPos;

    public SceneObject? playerArm;

    /// <summary>For the scripts.</summary>
    public SceneObject? BoxEffect;

    private PlayerArmy? Army => playerArm?.Get<PlayerArmy>();

    public Vector3 GetRolePosition() => playerArm?.Position ?? Vector3.Zero;

    public void SetRolePosition(Vector3 Value)
    {
        var agent = playerArm?.Get<NavAgent>();
        agent?.Enabled = false;
        playerArm?.Position = Value;
        agent?.Enabled = true;
    }

    /// <summary>
    /// Lets the data manager and the server know where the army stands, unless it has left the floor: its place on the next one is known.
    /// </summary>
    public void RecordCurPosition()
    {
        Log.Info("RecordCurPosition");
        if (floor != copyDataManager.GetCurrentFloor())
            return;
        var at = GetRolePosition();
        copyDataManager.setCurrentPosition(at.X, at.Z);
        ZaroClient.app?.SendClientCall(PositionRequest, "floorId", floor, "posX", at.X * 100.0, "posY", at.Z * 100.0);
    }

    /// <summary>Lets an army that stands where nobody can walk begin anew: the floor may have changed since it was here.</summary>
    internal void RecoverArmyPosition()
    {
        if (playerArm is not { } army || Game.Current.Navigation.FindNearest(army.Position, GroundTolerance, RoleAreaMask, out _))
            return;
        cameraTrans?.Position += start - army.Position;
        SetRolePosition(start);
        RecordCurPosition();
    }

    /// <summary>Whether the army can come so near to a place.</summary>
    public bool HasPath(float x, float z, float findRange) => Army?.CanReach(new Vector3(x, 0f, z), findRange) ?? false;

    /// <summary>
    /// Sends the army to a place, and lets it meet a node there: one by its id, "passup" or "passdown". Any other word names none.
    /// </summary>
    public void MoveAndTrigger(float x, float z, string targetObject)
    {
        if (Army is not { } army)
            return;
        var node = copyDataManager.FindNode(node => targetObject switch
        {
            CopyDataManager.GateUp => node.trigger == TriggerType.GateNext,
            CopyDataManager.GateDown => node.trigger == TriggerType.GatePre,
            _ => int.TryParse(targetObject, out var id) && node.id == id,
        });
        if (node is not null)
            addSelectNpc(node.id);
        army.SetDestination(new Vector3(x, 0f, z), node?.id ?? 0);
    }

    public void SetPayrArmTransformVisible(string childName, bool bType) => playerArm?.SetChildrenActive(childName, bType);

    public void PlayLeaderBuffEffect() => PlayArmyEffect(ArmyModelParts.Blessing);

    /// <summary>Puts out what shines on a building of this type.</summary>
    public void HideBuildingEffect(int nNodeID, CopyNodeType Type)
    {
        if (CopyUtil.GlowsOf(Type) is not { Length: > 0 } glows)
            return;
        foreach (var name in glows.Append("yuan_green(Clone)"))
            Floor.GetCopyItemObj(nNodeID)?.SetChildrenActive(name, false);
    }

    /// <summary>An effect begins anew when it is switched on.</summary>
    internal void PlayArmyEffect(string childName)
    {
        SetPayrArmTransformVisible(childName, false);
        SetPayrArmTransformVisible(childName, true);
    }

    private void UpdateGuide()
    {
        foreach (var request in copyDataManager.DicArrowTarget.Values)
        {
            bIsCheckArrowPos = true;
            UpdateArrowTargets(request);
            var isShown = request is { bShowArrow: true, withinIndex: ArrowTargetInfo.Outside };
            ShowArrow(isShown);
            // Level: pointed at a lower place, it would lie in the ground.
            if (isShown && request.checkList is [var first, ..] && playerArm?.Child(ArmyModelParts.Arrow) is { } arrow)
                arrow.LookAt(first.pos with { Y = arrow.Position.Y });
        }
        if (!bIsCheckArrowPos || copyDataManager.ArrowIndex != CopyDataManager.NoArrow)
            return;
        bIsCheckArrowPos = false;
        ShowArrow(false);
    }

    private void UpdateArrowTargets(ArrowTargetInfo request)
    {
        var at = GetRolePosition();
        var within = request.checkList.FindIndex(place => Vector3.Distance(place.pos, at) < place.range);
        if (within == request.withinIndex)
            return;
        request.withinIndex = within;
        var place = request.checkList.ElementAtOrDefault(within);
        ScriptScreenEvents.Raise("ARROW_DIS_UPDATE",
            new ArrowUpdateInfo { bRange = place is not null, eventId = request.eventId, posId = place?.posId ?? 0 });
    }

    private void ShowArrow(bool isShown)
    {
        SetPayrArmTransformVisible(ArmyModelParts.Arrow, isShown);
        SetPayrArmTransformVisible(ArmyModelParts.Ring, isShown);
    }
}
