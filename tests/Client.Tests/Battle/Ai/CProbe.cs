/*
 * Wraps an infantry soldier so that a test can read back what happened to him. Casts and skill
 * callbacks pass through Note, which appends a label and a unit to Told in the order of the calls.
 * Attacks add their chosen index to Additions instead.
 */
using System.Numerics;
using GameHost;

/// <summary>A plain soldier who notes what his mind tells him.</summary>
public sealed class CProbe : Infantry
{
    private static readonly UnitForm Own = OnFoot with { FreeWithoutClip = true };

    public List<(string What, CUnit? Whom)> Told { get; } = [];

    /// <summary>For each of his attacks, the addition that was chosen.</summary>
    public List<int> Additions { get; } = [];

    protected internal override UnitForm Form => Own;

    public bool WasTold(string what) => Told.Any(told => told.What == what);

    public override bool PlayAttack(CUnit? unit, bool iCase, int nSelect)
    {
        Additions.Add(nSelect);
        // The chosen index is kept above, but the base class gets -1, so the recorded choice does
        // not reach the base attack.
        return base.PlayAttack(unit, iCase, -1);
    }

    /// <summary>
    /// Note returns true, so the base cast runs after the entry is made, even if the cast then
    /// fails.
    /// </summary>
    public override bool UseSkill_Unit(int sid, CUnit? unit, int nSelect, bool iAction, string? nActionName) =>
        Note("cast", unit) && base.UseSkill_Unit(sid, unit, nSelect, iAction, nActionName);

    /// <summary>
    /// The callbacks answer true themselves and do not call the base class.
    /// </summary>
    public override bool UseSkill_Unit_Callback(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) =>
        Note(opreation ? "arrived" : "gave up", target);

    public override bool SuddenStrikeCallbackSuccess(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) =>
        Note("touched", target);

    public override bool SuddenStrikeCallbackLast(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) =>
        Note("touched last", target);

    public override bool SuddenStrikeCallbackEnd(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) =>
        Note("end", target);

    private bool Note(string what, CUnit? whom)
    {
        Told.Add((what, whom));
        return true;
    }
}
