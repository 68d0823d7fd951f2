using System.Numerics;
using Engine;
using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Who stands in a shape. The queries add to the caller's map; the dead are found too, those out of play are not.</summary>
public partial class BattleSkillsLogic
{
    private BattleGridMgr Grid => Battlefield.GetBattleGridManager()!;

    /// <summary>The camp in which a soldier's effect unit looks for its targets.</summary>
    public static int SetCollectCamp(BattleSkillInfo effect, int senderCamp) => ((Nocuity)effect._nocuity, (Impacts)effect._impacts) switch
    {
        (Nocuity.Opposite, Impacts.Harm) => CampIds.Other(senderCamp),
        (Nocuity.Friendly, Impacts.Assist) or (Nocuity.Self, _) => senderCamp,
        _ => CampIds.Both,
    };

    /// <summary>A circle around the point; or a box, which ignores the point and lies at the sender, in his direction.</summary>
    public void GetDestinationObjects(
        Vector3 point, int rect, float radius, Units found, SceneObject sender, int camp,
        uint team = 0, CollectionAnchors anchor = default) =>
        GetDestinationObjects(SkillAreaSize.IsBox(rect) ? sender.Position
        : point, rect, radius, found, sender.Rotation, camp, team, anchor);

    /// <summary>A circle or a box at the point. Only a box can be narrowed to the troop <paramref name="team"/>.</summary>
    public void GetDestinationObjects(
        Vector3 point, int rect, float radius, Units found, Quaternion rotation, int camp,
        uint team = 0, CollectionAnchors anchor = default)
    {
        if (!SkillAreaSize.IsBox(rect))
        {
            CollectCircle(point, radius, found, camp);
            return;
        }
        var size = new SkillAreaSize(rect, point, rotation, anchor);
        Battlefield.DrawBox(size);
        Grid.checkRoundAndRectIsCollision(size.FarLeft, size.FarRight, size.NearRight, size.NearLeft, size.Centre, found, false, camp,
            team);
    }

    /// <summary>Both camps in a box that starts at the point and leads away from the sender, or in a circle around the point.</summary>
    public void GetBehindDestinationObjects(Vector3 point, int rect, float radius, Units found, SceneObject sender)
    {
        if (!SkillAreaSize.IsBox(rect))
        {
            CollectCircle(point, radius, found, CampIds.Both);
            return;
        }
        var size = new SkillAreaSize(rect, point, sender.Rotation, CollectionAnchors.Front);
        Battlefield.DrawBox(size);
        Grid.CollectRect(size.FarLeft, size.FarRight, size.NearRight, size.NearLeft, found);
    }

    /// <summary>A sector that opens in the sender's direction, turned to his right by <paramref name="offsetAngle"/>.</summary>
    public void GetSectorDestinationObjects(
        Vector3 point, float radius, Units found, SceneObject sender, float sectorAngle, int camp, float offsetAngle = 0f)
    {
        var heading = sender.EulerAngles.Y + offsetAngle;
        var left = sender.Position + UprightFrame.Direction(heading - sectorAngle / 2f) * radius;
        var right = sender.Position + UprightFrame.Direction(heading + sectorAngle / 2f) * radius;
        var axis = UprightFrame.Direction(heading);
        Battlefield.DrawSector(point, radius, sectorAngle, left, right, axis, sender.Rotation);
        Grid.CollectSector(point, radius, sectorAngle, left, right, axis, found, camp);
    }

    /// <summary>
    /// Replaces the map's content by the living whose slots are in the row or the column of the sender's, or next to it. Only
    /// the numbers of the slots count, whatever the troop and the camp.
    /// </summary>
    public void GetEmbattleUnits(ScopeType shape, Units found, CUnit sender)
    {
        found.Clear();
        if (sender.UnitIsDead())
            return;
        var own = sender.m_placeID;
        foreach (var (uid, unit) in Battlefield.GetBattleUnitMap())
            if (unit.IsAlive() && FormationGeometry.IsInShape(shape, own, unit.m_placeID))
                found[uid] = unit;
    }

    private void CollectCircle(Vector3 centre, float radius, Units found, int camp)
    {
        Battlefield.DrawCircle(centre, radius);
        Grid.CollectRound(centre.X, centre.Z, radius, found, camp);
    }
}
