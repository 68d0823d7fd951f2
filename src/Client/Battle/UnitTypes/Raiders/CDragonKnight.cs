using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Knight whose assaults hit every enemy on the path. Clip events show weapon trails and a glow.</summary>
public sealed class CDragonKnight : FlyingMountRaiderBase
{
    private static readonly CombatBehaviourProfile Own =
        Mounted with { Regenerates = true, MovesWithArrivalClip = SkillMoveTypeSet.Assault };

    private readonly AssaultPassByHitAbility passByHits;
    private readonly WeaponTrailsAbility trails;
    private bool isGlowing;

    public CDragonKnight() : base(impactDelay: 2f, summonDelay: 2.26f, mountVanishes: false) =>
        (passByHits, trails) = (AddAbility(new AssaultPassByHitAbility()), AddAbility(new WeaponTrailsAbility("FX_20007_Tarail")));

    protected internal override CombatBehaviourProfile Profile => Own;

    public override bool UseSkill_Unit_Callback(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (!base.UseSkill_Unit_Callback(id, target, targetPosition, nSelect, opreation))
            return false;
        passByHits.Reset();
        return true;
    }

    /// <summary>
    /// Event handler of animation clips. With the number 1, shows the trails for the event's number of seconds. Otherwise waits for that
    /// time, then hides the trails if the number is 0 and shows them for any other number.
    /// </summary>
    public void ActionFrameCallback(AnimationEvent clipEvent)
    {
        if (clipEvent.Int == 1)
            trails.Show(true);
        trails.ShowAfter(clipEvent.Float, isShown: clipEvent.Int is not (0 or 1));
    }

    /// <summary>Event handler of animation clips: makes the figure glow.</summary>
    public void StartChangeMaterialsByAction()
    {
        isGlowing = true;
        foreach (var materials in mUnitMaterialsControllers)
            materials.ChangeTargetMaterials();
    }

    /// <summary>Event handler of animation clips: ends the glow.</summary>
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
