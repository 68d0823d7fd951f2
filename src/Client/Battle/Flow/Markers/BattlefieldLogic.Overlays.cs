/*
 * Holds the latest rectangle, circle and sector as plain fields, one set per shape. Each method
 * overwrites its set and raises the matching flag; none draws a line or lowers a flag.
 */
using System.Numerics;
using static GameHost.DebugLines;

namespace GameHost;

// Debug overlays for authors of skills: the grid and the areas of the last searches. A script must draw them in each frame.
public sealed partial class BattlefieldLogic
{
    public bool bDrawRect;
    /// <summary>
    /// Corner 1 lies diagonally opposite corner 4, as DebugLines.AddRectangle expects, so the way
    /// round the edge is 1, 2, 4, 3.
    /// </summary>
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
    /// <summary>
    /// A default Quaternion is all zeros, which is not a rotation, hence Identity.
    /// </summary>
    public Quaternion senderR = Quaternion.Identity;
    public float sectorRadius;
    public float sectorAngle;
    public Vector3 sectorEndPos1 = AboveGround;
    public Vector3 sectorEndPos2 = AboveGround;

    internal void DrawCircle(Vector3 centre, float radius)
    {
        bDrawRound = true;
        roundCenter = centre;
        roundRadius = radius;
    }

    internal void DrawRectangle(in SkillRectangleCorners corners)
    {
        bDrawRect = true;
        rectPos1 = corners.NearLeft;
        rectPos2 = corners.NearRight;
        rectPos3 = corners.FarLeft;
        rectPos4 = corners.FarRight;
    }

    internal void DrawSector(Vector3 centre, float radius, float angle, Vector3 left, Vector3 right, Vector3 axis, Quaternion sender)
    {
        // Overwrites the stored circle too: after a circle of radius 5, a sector of radius 8
        // leaves roundRadius at 8.
        DrawCircle(centre, radius);
        bDrawSector = true;
        sectorCenter = centre;
        sectorRadius = radius;
        sectorAngle = angle;
        sectorEndPos1 = left;
        sectorEndPos2 = right;
        forwardVec = axis;
        senderR = sender;
    }
}
