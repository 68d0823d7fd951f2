using System.Numerics;

namespace GameHost;

// Position and formation of the troop.
public sealed partial class CTroop
{
    private Vector3 centre;

    /// <summary>Id of the formation.</summary>
    public int Eid { get; set; }

    public float Space { get; set; }

    /// <summary>Where the troop forms up. Does not change when it moves.</summary>
    public Vector3 FormationPostion { get; set; }

    public Quaternion EmQuaternion { get; set; } = Quaternion.Identity;

    /// <summary>Centre of the troop's fighting units.</summary>
    public Vector3 GetTroopPosition_Center() => centre;

    public float HandleOnGetTroopSpace() => Space;

    public int HandleOnGetUnitCount() => UnitCount;

    /// <summary>Sets the formation without moving any units.</summary>
    public void SetEmData(int eid, float space, Vector3 position, Quaternion rotation)
    {
        Eid = eid;
        Space = space;
        FormationPostion = position;
        centre = position;
        EmQuaternion = rotation;
    }

    public void initFormation(int eid, float space, Vector3 position, CFormation formation, Quaternion rotation)
    {
        SetEmData(eid, space, position, rotation);
        formation.Embattle(Eid, FormationPostion, EmQuaternion);
        foreach (var unit in UnitsMap.Values)
            AssignPosition(unit, formation);
    }

    /// <summary>Forms up at another position and returns it. Returns zero if the troop has no units.</summary>
    public Vector3 HandleOnPlacePostion(float x, float y, float z, Quaternion rotation)
    {
        if (UnitsMap.Count == 0)
            return Vector3.Zero;
        initFormation(Eid, Space, new Vector3(x, y, z), CFormation.Instance, rotation);
        return FormationPostion;
    }

    /// <summary>Removes dead units, and moves the others back into formation for the next fight.</summary>
    public void ResetData()
    {
        var formation = CFormation.Instance;
        formation.Embattle(Eid, FormationPostion, EmQuaternion);
        centre = FormationPostion;
        foreach (var unit in UnitsMap.Values)
        {
            if (unit.To_Be_Destroyed)
                RemoveBody(unit);
            if (unit.UnitIsDead())
                continue;
            if (SupportTroop) // several can share a formation
                unit.HandleOnInitPostion(unit.FormationSlot, EmQuaternion);
            else
                AssignPosition(unit, formation);
            unit.ReSetData();
            unit.ResetTree();
        }
        ForgetMoraleOffsets();
    }

    private void AssignPosition(CUnit unit, CFormation formation)
    {
        unit.FormationSlot = formation.Compute(Eid, unit.m_stanceMarker, FormationPostion);
        unit.HandleOnInitPostion(unit.FormationSlot, EmQuaternion);
    }

    /// <summary>
    /// Updates the centre of the bounding box around all fighting units. The first unit is always included, even if dead.
    /// </summary>
    private void calculateCenter()
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var (isFirst, anyFights) = (true, false);
        foreach (var unit in UnitsMap.Values)
        {
            var fights = BattleToolkits.IsFighting(unit);
            if (fights || isFirst)
                (min, max) = (Vector3.Min(min, unit.Owner.Position), Vector3.Max(max, unit.Owner.Position));
            (isFirst, anyFights) = (false, anyFights || fights);
        }
        if (anyFights)
            centre = (min + max) / 2f;
    }
}
