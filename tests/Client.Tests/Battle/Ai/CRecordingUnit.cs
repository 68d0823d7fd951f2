/*
 * Gives battle tests a soldier whose casts, skill callbacks and attacks can be checked afterwards.
 * Overrides feed Record, which keeps label and unit in call order, so tests can compare whole
 * sequences as well as ask WasNotified for one label. Attack choices go to Additions, whose count
 * also tells tests that normal fighting has begun.
 */
using System.Numerics;
using GameHost;

/// <summary>A simple soldier that records the notifications of its AI.</summary>
public sealed class CRecordingUnit : InfantryUnit
{
    private static readonly CombatBehaviourProfile Own = OnFoot with { CanActDuringCastWithoutClip = true };

    public List<(string What, CUnit? Whom)> Notifications { get; } = [];

    /// <summary>The addition skill chosen for each of its attacks.</summary>
    public List<int> Additions { get; } = [];

    protected internal override CombatBehaviourProfile Profile => Own;

    public bool WasNotified(string what) => Notifications.Any(notification => notification.What == what);

    public override bool PlayAttack(CUnit? unit, bool iCase, int nSelect)
    {
        Additions.Add(nSelect);
        // Passing -1 keeps the selected addition out of the base attack; only the list shows it.
        return base.PlayAttack(unit, iCase, -1);
    }

    /// <summary>
    /// The entry is written before the base cast, so "cast" means attempted, not succeeded.
    /// </summary>
    public override bool UseSkill_Unit(int sid, CUnit? unit, int nSelect, bool iAction, string? nActionName) =>
        Record("cast", unit) && base.UseSkill_Unit(sid, unit, nSelect, iAction, nActionName);

    /// <summary>
    /// The flag alone picks the label: true gives "arrived", false gives "gave up".
    /// </summary>
    public override bool UseSkill_Unit_Callback(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) =>
        Record(opreation ? "arrived" : "gave up", target);

    public override bool SuddenStrikeCallbackSuccess(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) =>
        Record("touched", target);

    public override bool SuddenStrikeCallbackLast(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) =>
        Record("touched last", target);

    public override bool SuddenStrikeCallbackEnd(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation) =>
        Record("end", target);

    /// <summary>
    /// Returning true lets the callers use it both as their result and as the left side of an
    /// &amp;&amp; chain.
    /// </summary>
    private bool Record(string what, CUnit? whom)
    {
        Notifications.Add((what, whom));
        return true;
    }
}
