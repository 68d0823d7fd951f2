using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Assault units whose jumps end with a hit and a recovery time. Their melee hits also deliver the effect units of attached passives.
/// </summary>
public abstract class LeapingAssaultUnit : CArmyAggressivity
{
    protected static CombatBehaviourProfile Leaping { get; } = Assault with
    {
        LearnsProfessionalSkill = true,
        MeleePassiveSelection = MeleePassiveSelectionMode.All,
        ShowsVisualEffects = false,
        ProjectilesAreHarmless = false,
        MovesThatExtendCast = SkillMoveTypeSet.Jumps,
        MovesWithArrivalClip = SkillMoveTypeSet.Jumps,
        LandingRestartsCooldown = true,
    };

    public override bool UseSkill_Unit_Callback(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (!base.UseSkill_Unit_Callback(id, target, targetPosition, nSelect, opreation))
            return false;
        if (opreation && Book.GetSkillsMapContainsKey(id) is { } skill && SkillMoveTypeSet.Jumps.Includes(skill))
            Log.Info("--------跳跃技能结束-----------");
        return true;
    }
}
