using System.Numerics;
using Engine;
using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Finds the soldiers in an area, and adds them to the caller's dictionary: dead ones too, but none out of play.</summary>
public partial class BattleSkillsLogic
{
    private BattleGridMgr Grid => Battlefield.GetBattleGridManager()!;

    /// <summary>Returns the camp whose soldiers an effect unit can target, or <see cref="CampIds.Both"/>.</summary>
    public static int SetCollectCamp(BattleSkillInfo effect, int senderCamp) => ((Nocuity)effect._nocuity, (Impacts)effect._impacts) switch
    {
        (Nocuity.Opposite, Impacts.Harm) => CampIds.Other(senderCamp),
        (Nocuity.Friendly, Impacts.Assist) or (Nocuity.Self, _) => senderCamp,
        _ => CampIds.Both,
    };

    /// <summary>
    /// Finds soldiers of a camp in a circle around the point. If <paramref name="rect"/> describes a rectangle, ignores the point and finds
    /// those in a rectangle at the sender that faces the sender's direction.
    /// </summary>
    public void GetDestinationObjects(
        Vector3 point, int rect, float radius, Units found, SceneObject sender, int camp,
        uint team = 0, CollectionAnchors anchor = default) =>
        GetDestinationObjects(
            SkillRectangleCorners.IsRectangle(rect) ? sender.Position : point, rect, radius, found, sender.Rotation, camp, team, anchor);

    /// <summary>
    /// Finds soldiers of a camp in a circle around the point, or in a rectangle at the point if <paramref name="rect"/> describes one. Only
    /// the search in a rectangle can be limited to one troop, whose id is <paramref name="team"/>.
    /// </summary>
    public void GetDestinationObjects(
        Vector3 point, int rect, float radius, Units found, Quaternion rotation, int camp,
        uint team = 0, CollectionAnchors anchor = default)
    {
        if (!SkillRectangleCorners.IsRectangle(rect))
        {
            CollectCircle(point, radius, found, camp);
            return;
        }
        var corners = new SkillRectangleCorners(rect, point, rotation, anchor);
        Battlefield.DrawRectangle(corners);
        Grid.checkRoundAndRectIsCollision(
            corners.FarLeft, corners.FarRight, corners.NearRight, corners.NearLeft, corners.Centre, found, false, camp, team);
    }

    /// <summary>
    /// Finds soldiers of both camps in a circle around the point. If <paramref name="rect"/> describes a rectangle, finds those in one that
    /// begins at the point and extends in the sender's direction.
    /// </summary>
    public void GetBehindDestinationObjects(Vector3 point, int rect, float radius, Units found, SceneObject sender)
    {
        if (!SkillRectangleCorners.IsRectangle(rect))
        {
            CollectCircle(point, radius, found, CampIds.Both);
            return;
        }
        var corners = new SkillRectangleCorners(rect, point, sender.Rotation, CollectionAnchors.Front);
        Battlefield.DrawRectangle(corners);
        Grid.CollectRect(corners.FarLeft, corners.FarRight, corners.NearRight, corners.NearLeft, found);
    }

    /// <summary>Finds soldiers in a sector around the sender's direction, turned clockwise by <paramref name="offsetAngle"/>.</summary>
    public void GetSectorDestinationObjects(
        Vector3 point, float radius, Units found, SceneObject sender, float sectorAngle, int camp, float offsetAngle = 0f)
    {
        var heading = sender.EulerAngles.Y + offsetAngle;
        var left = sender.Position + HeadingRelativePositions.Direction(heading - sectorAngle / 2f) * radius;
        var right = sender.Position + HeadingRelativePositions.Direction(heading + sectorAngle / 2f) * radius;
        var axis = HeadingRelativePositions.Direction(heading);
        Battlefield.DrawSector(point, radius, sectorAngle, left, right, axis, sender.Rotation);
        Grid.CollectSector(point, radius, sectorAngle, left, right, axis, found, camp);
    }

    /// <summary>
    /// Fills <paramref name="found"/> with the living soldiers whose formation slot is in the
    /// sender's row, in its column, or adjacent, depending on the shape; with none if the sender is
    /// dead. Only slot numbers are compared, so soldiers of all troops and both camps are found.
    /// </summary>
    public void GetEmbattleUnits(ScopeType shape, Units found, CUnit sender)
    {
        found.Clear();
        if (sender.UnitIsDead())
            return;
        var own = sender.m_placeID;
        foreach (var (uid, unit) in Battlefield.GetBattleUnitMap())
            if (unit.IsAlive() && FormationAdjacency.IsInShape(shape, own, unit.m_placeID))
                found[uid] = unit;
    }

    private void CollectCircle(Vector3 centre, float radius, Units found, int camp)
    {
        Battlefield.DrawCircle(centre, radius);
        Grid.CollectRound(centre.X, centre.Z, radius, found, camp);
    }
}
