using System.Numerics;
using static GameHost.DebugLines;

namespace GameHost;

// Debug overlays for authors of skills: the grid and the areas of the last searches. A script must draw them in each frame.
public sealed partial class BattlefieldLogic
{
    public bool bDrawRect;
    public Vector3 rectPos1 = AboveGround;
    public Vector3 rectPos2 = AboveGround;
    public Vector3 rectPos3 = AboveGround;
    public Vector3 rectPos4 = AboveGround;

    public bool bDrawRound;
    public Vector3 roundCenter;
    public float roundRadius;

    public bool bDrawSector;
    public Vector3 sectorCenter = AboveGround;
    public Vector3 forwardVec;
    public Quaternion senderR = Quaternion.Identity;
    public float sectorRadius;
    public float sectorAngle;
    public Vector3 sectorEndPos1 = AboveGround;
    public Vector3 sectorEndPos2 = AboveGround;

    internal void DrawCircle(Vector3 centre, float radius) => (bDrawRound, roundCenter, roundRadius) = (true, centre, radius);

    internal void DrawRectangle(in SkillRectangleCorners corners) =>
        (bDrawRect, rectPos1, rectPos2, rectPos3, rectPos4) =
            (true, corners.NearLeft, corners.NearRight, corners.FarLeft, corners.FarRight);

    internal void DrawSector(Vector3 centre, float radius, float angle, Vector3 left, Vector3 right, Vector3 axis, Quaternion sender)
    {
        DrawCircle(centre, radius);
        (bDrawSector, sectorCenter, sectorRadius, sectorAngle) = (true, centre, radius, angle);
        (sectorEndPos1, sectorEndPos2, forwardVec, senderR) = (left, right, axis, sender);
    }
}
