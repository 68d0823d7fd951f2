using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Executes all skills of a battle: takes an effect unit from its caster, finds the targets and queues a hit message on each. Also owns the
/// pools of hit records, and updates the soldiers' passive skills in each step.
/// </summary>
public partial class BattleSkillsLogic
{
    private BattleManager battleManager = null!;
    private Camera? mainCamera;

    /// <summary>The empty chain, which all others of this battle extend.</summary>
    internal FollowUpChain NoFollowUps { get; } = new();

    private BattlefieldLogic Battlefield => battleManager.GetBattlefieldLodgic()!;

    public void initLogic(BattleManager mgr) => (battleManager, mainCamera) = (mgr, Camera.Main);

    public Camera? GetMainCamera() => mainCamera;

    /// <summary>Shakes the camera for a soldier's skill or addition skill, unless the soldier is dead or was interrupted.</summary>
    public void OnShakeNow(float level, CUnit? sender, int sid)
    {
        if (!sender.IsAlive())
            return;
        var book = sender.GetInitiativenessManager();
        if ((book.GetSkillsMapContainsKey(sid) ?? book.GetCommonSkill_Addition()) is { _breakIn_logic: false } skill)
            Shake(level, skill._shakeAngle);
    }

    public IEnumerator OnShakeHero(float delay, float level, float angle)
    {
        yield return Yielders.GetWaitForSeconds(delay);
        Shake(level, angle);
    }

    /// <summary>
    /// Copies an effect unit for the next link of a chain, with its values changed by a fraction: 0.1 makes them a tenth larger. The
    /// results are truncated to integers.
    /// </summary>
    public static BattleSkillInfo TransformPercentBattleSkillInfo(BattleSkillInfo source, float percent)
    {
        var copy = new BattleSkillInfo(source._sid);
        BattleSkillsManager.Instance.GetSkillInfo(source, copy);
        var factor = 1f + percent;
        copy.Atk *= factor;
        foreach (var entry in copy._sattributeData.AsSpanOrEmpty())
        {
            entry.Offset *= factor;
            entry._rate = (int)(entry._rate * factor);
            entry._percent = MathF.Truncate(entry._percent.v * factor);
        }
        return copy;
    }

    /// <summary>Resets the counter or flag that has made a skill ready. Called when the cast of the skill has started.</summary>
    public static void UseSkill_Unit_Condition(BattleSequenceSkillInfo skill, ref bool m_iAttack, ref float m_countDowm_Atk, CUnit sender)
    {
        switch ((ConditionType)skill._conditionType)
        {
            case ConditionType.COUNT_LIMIT_ONE or ConditionType.DEATH_TRIGGER:
                skill._enable = false;
                break;
            case ConditionType.CD_LIMIT_COMMON:
                (m_iAttack, m_countDowm_Atk) = (false, 0f);
                break;
            case ConditionType.HP_CHANGE_SELF:
                sender.m_hp_reduce = 0;
                sender.Attributes.SetHarmValueDic_Clear();
                break;
            case ConditionType.HP_REDUCE_RATE:
                sender.m_hp_reduce = 0;
                break;
            case ConditionType.STRIKE_BACK:
                sender.m_strikeBackTarget = null;
                break;
            case ConditionType.DoubleHitPoint:
                sender.doubleHitPoint = 0;
                break;
        }
    }

    /// <summary>Makes the caster move, if the skill is cast while moving.</summary>
    public static void UseSkill_Unit_Strang(BattleSequenceSkillInfo skill, CUnit sender)
    {
        if (skill._moveType == (int)MoveType.Skill_Move)
            sender.SetSkillMove(true);
    }

    private void Shake(float level, float angle)
    {
        if (mainCamera.Exists())
            mainCamera.Owner.Get<CameraShake>()?.Shake(level, angle);
    }
}
