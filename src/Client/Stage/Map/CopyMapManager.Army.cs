using System.Numerics;
using Engine;
using Zaro;

namespace GameHost;

/// <summary>Moves the army, and shows its effects and the arrow that guides it.</summary>
public sealed partial class CopyMapManager
{
    private const int PositionRequest = 312;

    /// <summary>
    /// Maximum distance from walkable ground at which the army can still step onto it. From farther away, it is moved to the start.
    /// </summary>
    private const float GroundTolerance = 2f;

    public SceneObject? playerArm;

    /// <summary>Whether a guide has been shown and not yet hidden.</summary>
    public bool bIsCheckArrowPos { get; private set; }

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
    /// Reports the army's position to the data manager and the server, unless the army has left the floor: its position on the next one is
    /// already known.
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

    /// <summary>
    /// Moves the army to the start if it is not on walkable ground: the floor may have changed since the army's position was recorded.
    /// </summary>
    internal void RecoverArmyPosition()
    {
        if (playerArm is not { } army || Game.Current.Navigation.FindNearest(army.Position, GroundTolerance, RoleAreaMask, out _))
            return;
        cameraTrans?.Position += start - army.Position;
        SetRolePosition(start);
        RecordCurPosition();
    }

    /// <summary>Whether the army can get within this range of a position.</summary>
    public bool HasPath(float x, float z, float findRange) => Army?.CanReach(new Vector3(x, 0f, z), findRange) ?? false;

    /// <summary>
    /// Sends the army to a position, and selects the node that it is to meet there: by id, "passup" or "passdown". Other texts select none.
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

    public void PlayLeaderBuffEffect() => PlayArmyEffect(DungeonArmyChildNames.Blessing);

    /// <summary>Hides the glow of a building of this type.</summary>
    public void HideBuildingEffect(int nNodeID, CopyNodeType Type)
    {
        if (CopyUtil.GlowNamesOf(Type) is not { Length: > 0 } glows)
            return;
        foreach (var name in glows.Append("yuan_green(Clone)"))
            Floor.GetCopyItemObj(nNodeID)?.SetChildrenActive(name, false);
    }

    /// <summary>Plays the effect in the army's child object with this name, from the beginning.</summary>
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
            // Kept horizontal: aimed at a lower position, the arrow would sink into the ground.
            if (isShown && request.checkList is [var first, ..] && playerArm?.Child(DungeonArmyChildNames.Arrow) is { } arrow)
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
        var within = request.checkList.FindIndex(target => Vector3.Distance(target.pos, at) < target.range);
        if (within == request.withinIndex)
            return;
        request.withinIndex = within;
        var target = request.checkList.ElementAtOrDefault(within);
        GameToScreenEventSender.Raise("ARROW_DIS_UPDATE",
            new ArrowUpdateInfo { bRange = target is not null, eventId = request.eventId, posId = target?.posId ?? 0 });
    }

    private void ShowArrow(bool isShown)
    {
        SetPayrArmTransformVisible(DungeonArmyChildNames.Arrow, isShown);
        SetPayrArmTransformVisible(DungeonArmyChildNames.Ring, isShown);
    }
}
