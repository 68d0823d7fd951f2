using System.Numerics;

namespace GameHost;

// Where the troop stands.
public sealed partial class CTroop
{
    private Vector3 slotPosition;

    /// <summary>Its formation.</summary>
    public int Eid { get; set; }

    public float Space { get; set; }

    /// <summary>Where it forms up, however far it has marched since.</summary>
    public Vector3 FormationPostion { get; set; }

    public Quaternion EmQuaternion { get; set; } = Quaternion.Identity;

    /// <summary>The middle of its fighting soldiers.</summary>
    public Vector3 GetTroopPosition_Center() => slotPosition;

    public float HandleOnGetTroopSpace() => Space;

    public int HandleOnGetUnitCount() => UnitCount;

    /// <summary>Takes a formation over without moving anybody.</summary>
    public void SetEmData(int eid, float space, Vector3 position, Quaternion rotation) =>
        (Eid, Space, FormationPostion, slotPosition, EmQuaternion) = (eid, space, position, position, rotation);

    public void initFormation(int eid, float space, Vector3 position, CFormation formation, Quaternion rotation)
    {
        SetEmData(eid, space, position, rotation);
        formation.Embattle(Eid, FormationPostion, EmQuaternion);
        foreach (var unit in UnitsMap.Values)
            AssignPosition(unit, formation);
    }

    /// <summary>Forms up at another place and gives that; zero for a troop without soldiers.</summary>
    public Vector3 HandleOnPlacePostion(float x, float y, float z, Quaternion rotation)
    {
        if (UnitsMap.Count == 0)
            return Vector3.Zero;
        initFormation(Eid, Space, new Vector3(x, y, z), CFormation.Instance, rotation);
        return FormationPostion;
    }

    /// <summary>The bodies go; the survivors form up again and are ready for another fight.</summary>
    public void ResetData()
    {
        var formation = CFormation.Instance;
        formation.Embattle(Eid, FormationPostion, EmQuaternion);
        slotPosition = FormationPostion;
        foreach (var unit in UnitsMap.Values)
        {
            if (unit.To_Be_Destroyed)
                RemoveBody(unit);
            if (unit.UnitIsDead())
                continue;
            AssignPosition(unit, formation);
            unit.ReSetData();
            unit.ResetTree();
        }
        ForgetMoraleOffsets();
    }

    private void AssignPosition(CUnit unit, CFormation formation) =>
        unit.HandleOnInitPostion(formation.Compute(Eid, unit.m_stanceMarker, FormationPostion), EmQuaternion);

    /// <summary>The middle of the box around the first soldier, whether he lives or not, and all who fight.</summary>
    private void calculateCenter()
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var (isFirst, anybodyFights) = (true, false);
        foreach (var unit in UnitsMap.Values)
        {
            var fights = BattleToolkits.IsFighting(unit);
            if (fights || isFirst)
                (min, max) = (Vector3.Min(min, unit.Owner.Position), Vector3.Max(max, unit.Owner.Position));
            (isFirst, anybodyFights) = (false, anybodyFights || fights);
        }
        if (anybodyFights)
            slotPosition = (min + max) / 2f;
    }
}
