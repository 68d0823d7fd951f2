using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// On an assault he sweeps over all whom he passes. His clips make his claws draw trails, and him glow in his second skill.
/// </summary>
public sealed class CDragonKnight : Knight
{
    private static readonly CombatProfile Own = Mounted with { Regenerates = true, MovesWithArrivalClip = SkillMoves.Assault };

    private readonly AssaultSweep sweep;
    private readonly WeaponTrails trails;
    private bool isGlowing;

    public CDragonKnight() : base(impactDelay: 2f, summonDelay: 2.26f, mountVanishes: false) =>
        (sweep, trails) = (Has(new AssaultSweep()), Has(new WeaponTrails("FX_20007_Tarail")));

    protected internal override CombatProfile Profile => Own;

    public override bool UseSkill_Unit_Callback(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (!base.UseSkill_Unit_Callback(id, target, targetPosition, nSelect, opreation))
            return false;
        sweep.Reset();
        return true;
    }

    /// <summary>An event of his clips. With the number 1 the trails show for so many seconds; else they are switched after them.</summary>
    public void ActionFrameCallback(AnimationEvent sent)
    {
        if (sent.Int == 1)
            trails.Show(true);
        trails.ShowAfter(sent.Float, isShown: sent.Int is not (0 or 1));
    }

    /// <summary>An event of his clips.</summary>
    public void StartChangeMaterialsByAction()
    {
        isGlowing = true;
        foreach (var materials in mUnitMaterialsControllers)
            materials.ChangeTargetMaterials();
    }

    /// <summary>An event of his clips.</summary>
    public void StopChangeMaterialsByAction()
    {
        if (isGlowing)
            ApplyCampColours();
        isGlowing = false;
    }

    protected override void OnStep()
    {
        if (Status.GetActionName() is not (ActionName.Transition_Name_1 or ActionName.Skill_Name_1 or ActionName.Skill_Name_1_End))
            StopChangeMaterialsByAction();
    }
}
