using Engine;

namespace GameHost;

public sealed partial class PlayerArmy
{
    /// <summary>Name of the only part of the interface that lets taps through to the map.</summary>
    private const string TouchPanel = "Panel_CopyTouch";

    /// <summary>
    /// Handles this frame's tap, if there is one: sends the army to the tapped ground or node. Returns false only if a tap hit anything
    /// else; the army then does not set out in this frame.
    /// </summary>
    private bool HandleTap()
    {
        if (Input.Touches is not [{ Phase: TouchPhase.Began, IsWheel: false, Position: var tap }, ..])
            return true;
        if (Game.Current.Ui.HitTestScreen(tap) is { Name: not TouchPanel })
            return false;
        if (copyMapMgr.cameraTrans?.Get<Camera>() is not { } camera
            || !Game.Current.Physics.Cast(camera.RayThrough(tap), float.PositiveInfinity, layerMask: -1, out var hit))
            return true;
        GameToScreenEventSender.Raise("CLICK_COPY_TOUCH");
        var node = hit.Object.Get<CopyItemBehaviour>()?.nodeBaseInfo.nNodeId;
        if (node is not null)
            copyMapMgr.addSelectNpc(node.Value);
        else if (hit.Object.Name == CopyMapManager.strMapLoad)
            copyMapMgr.clearSelectNpc();
        else
            return false;
        SetDestination(hit.Point, node ?? 0);
        GameToScreenEventSender.Raise("CLICK_COPY_PLAYERMOVE", true);
        return true;
    }
}
