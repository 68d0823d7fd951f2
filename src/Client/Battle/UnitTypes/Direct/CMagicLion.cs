using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Beast that gains attack speed with kills and grows at the last stack. Skills that kill enough lose their cooldown.</summary>
public sealed class CMagicLion : GreatBeastUnit
{
    private const float GrownScale = 1.2f;
    private const int MaxResetsPerSkill = 3;

    private static readonly CombatBehaviourProfile Own = Brute with
    {
        StrikeClips = AttackClipNames.Plain,
        MovesWithArrivalClip = SkillMoveTypeSet.Jumps,
        SuddenStrikeHitsAllTouched = true,
    };

    private readonly Dictionary<int, int> cooldownResets = [];
    private Passive bloodlust = Passive.None;
    private int stacks;

    /// <summary>Bonuses that the unit has gained with its current stacks of kills.</summary>
    private int attackSpeedBonus, attackBonus;

    private bool isEnlarged;

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        if (!bloodlust.IsFound)
            return;
        if (KillTriggeredEffects.FindTriggeredResult(this, bloodlust) is { } result && stacks < result._maxLayers)
            GainStack(result);
        ResetCooldown(sid);
    }

    protected override void OnReset()
    {
        stacks = attackSpeedBonus = attackBonus = 0;
        cooldownResets.Clear();
    }

    /// <summary>Removes the stacks that the unit has gained by kills, and their bonuses. They do not last beyond the wave.</summary>
    protected override void OnClean()
    {
        if (stacks == 0)
            return;
        Book.UpdateCommonAtkOffset(-attackSpeedBonus);
        Book.RefreshCommonAtkCD();
        AtkExt -= attackBonus;
        stacks = attackSpeedBonus = attackBonus = 0;
    }

    protected override void OnSetUp() =>
        (bloodlust, isEnlarged) =
            (FindPassive(PassiveResultsType.Result_ADD_Attribute_By_Kill_Count, filter: Passive.TriggersOnKills), false);

    protected override void OnStep()
    {
        if (isEnlarged && ModeBip is { LocalScale.X: < GrownScale and var scale })
            ModeBip.LocalScale = new Vector3(scale + (GrownScale - scale) * Time.FixedStep);
    }

    /// <summary>
    /// Returns the unit to its fighting stance after a skill that has moved it. After a sudden strike, the animation blends into the stance
    /// instead of switching at once.
    /// </summary>
    protected override void ResumeStanceAfterMove(BattleSequenceSkillInfo skill)
    {
        Status.PlayFightIdle(iForce: skill._moveType != (int)MoveType.SuddenStrike);
        StopBodyEffects();
    }

    private void GainStack(PassiveResults result)
    {
        attackSpeedBonus += result._value_c;
        Book.UpdateCommonAtkOffset(result._value_c);
        Book.RefreshCommonAtkCD();
        if (++stacks < result._maxLayers)
            return;
        if (result._uidExtData?._sattributeData is [var look, ..] && look._effectStr.IsResourceName())
            GetEffectManager()?.onEffectLinkRotation(look._effectStr, look._time, (int)ROLE_EFFECT_BIND.ParticleView, m_skipStatus);
        AtkExt += attackBonus = Atk;
        Grow();
    }

    private void Grow()
    {
        if (isEnlarged)
            return;
        isEnlarged = true;
        m_radius *= GrownScale;
        m_height *= GrownScale;
        SetHpSliderComponnet("HpSlider");
    }

    private void ResetCooldown(int sid)
    {
        if (Book.GetSkillsMapContainsKey(sid) is not { _resertCdByKillCount: > 0 and var kills })
            return;
        var resets = cooldownResets.GetValueOrDefault(sid);
        if (m_skillStruckDownCount.GetValueOrDefault(sid) < kills || Get_Unit_CD_Time_Cur(sid) <= 0 || resets >= MaxResetsPerSkill)
            return;
        cooldownResets[sid] = resets + 1;
        Book.ReplenishEnergy(sid, -1f, 0f);
    }
}
