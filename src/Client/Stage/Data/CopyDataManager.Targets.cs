using System.Numerics;
using Zaro;

namespace GameHost;

/// <summary>The army's position, its destination, and the positions that scripts guide it to.</summary>
public sealed partial class CopyDataManager
{
    public const int NoArrow = -1;

    /// <summary>
    /// Names that can be used in place of a node's id as the army's target: GateUp for the gate to the next floor, GateDown for the gate to
    /// the previous floor.
    /// </summary>
    internal const string GateUp = "passup", GateDown = "passdown";

    private TargetInfo? targetInfo;
    private float currentX;
    private float currentZ;

    /// <summary>Event id of the guide request that was added last; <see cref="NoArrow"/> when none is left.</summary>
    public int ArrowIndex = NoArrow;

    /// <summary>The guide requests, by event id.</summary>
    public Dictionary<int, ArrowTargetInfo> DicArrowTarget { get; } = [];

    /// <summary>
    /// Adds a guide request. The lists are parallel, with one entry per position; lists of different lengths are ignored.
    /// </summary>
    public void AddArrowTarget(
        int eventId, List<Vector3> posList, List<int> idList, List<float> rangeList, List<string> fxPathList, bool bShowArrow)
    {
        if (idList.Count != posList.Count || rangeList.Count != posList.Count || fxPathList.Count != posList.Count)
            return;
        var places = posList.Select((pos, i) =>
            new ArrowTargetItem { pos = pos, posId = idList[i], range = rangeList[i], fxPathStr = fxPathList[i] });
        AddArrowTarget(new ArrowTargetInfo { eventId = eventId, bShowArrow = bShowArrow, checkList = [.. places] });
    }

    public void AddArrowTarget(ArrowTargetInfo targetInfo)
    {
        ArrowIndex = targetInfo.eventId;
        DicArrowTarget[targetInfo.eventId] = targetInfo;
        Event.fireIn(DungeonEventNames.AddArrow, targetInfo);
    }

    public void stopArrowCheck(int id)
    {
        if (DicArrowTarget.Remove(id, out var request))
            Event.fireIn(DungeonEventNames.RemoveArrow, request);
        if (DicArrowTarget.Count == 0)
            ArrowIndex = NoArrow;
    }

    /// <summary>
    /// Sends the army to a node. If that is on another floor, the army goes to the gate, and continues from the next floor's entrance.
    /// </summary>
    public void MoveAndTrigger(int floorId, int x, int z, string target)
    {
        targetInfo = null;
        if (floorId == GetCurrentFloor())
        {
            Event.fireIn(DungeonEventNames.Move, (float)x, (float)z, target);
            return;
        }
        var (trigger, gateName) = GetCurrentFloor() < floorId ? (TriggerType.GateNext, GateUp) : (TriggerType.GatePre, GateDown);
        foreach (var gate in Nodes.Where(node => node.trigger == trigger))
        {
            targetInfo = new TargetInfo { floor = floorId, x = x, z = z, objName = target };
            Event.fireIn(DungeonEventNames.Move, gate.vecPostion.X, gate.vecPostion.Z, gateName);
        }
    }

    public TargetInfo? getTargetInfo() => targetInfo;

    public void setCurrentPosition(float x, float z) => (currentX, currentZ) = (x, z);

    /// <summary>The army's last recorded position. Zero if unknown; a position on an axis counts as unknown.</summary>
    public Vector3 getCurrentPosition() => currentX != 0f && currentZ != 0f ? new Vector3(currentX, 0f, currentZ) : Vector3.Zero;

    /// <summary>Where the robots leave the floor: on their own ground, below the first gate. Zero if the floor has no gate.</summary>
    public Vector3 GetRobotEndVec() => FindNode(node => node.trigger is TriggerType.GateNext or TriggerType.GatePre) is { } gate
        ? gate.vecPostion with { Y = CopyRobotManager.PuppetLineY }
        : Vector3.Zero;
}
