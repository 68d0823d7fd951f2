using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>Events that the soldier's clips call by name. The number of an event is the id of a skill.</summary>
public partial class CUnit
{
    /// <summary>
    /// Value that an animation event gives instead of a skill id to mean the skill being cast. Used in clips that several unit types share.
    /// </summary>
    private const int SkillBeingCast = 1;

    private const string KillingBlow = "FX_Buff_Kill";
    private const int NoBind = -1;
    private const int RestartPlay = 2;

    /// <summary>Shows the name of a skill. An unknown skill means the addition skill of the common attack.</summary>
    public void OnSkillName(AnimationEvent clipEvent)
    {
        if (clipEvent.Int < 1 || (FindInBook(clipEvent.Int) ?? m_InitiativenessManager.GetCommonSkill_Addition()) is not { } skill)
            return;
        SetSkillName(skill, clipEvent.Float);
        if (skill._isShowCommonSkillEffect == 1)
            m_EffectManager?.RefershStateEffect(KillingBlow, NoBind, RestartPlay, nSkip: false);
    }

    public void SetSkillName(BattleSequenceSkillInfo? skillInfo, float delay)
    {
        if (skillInfo is { _isShowName: not 0, _name: { } name } && !m_skipStatus)
            uiPanelManager?.ShowSkillName(name, delay);
    }

    /// <summary>Shakes the screen, for leaders only. The event's text can name a second skill, in case the first is unknown.</summary>
    public virtual void OnShakeCallBack(AnimationEvent clipEvent)
    {
        if (clipEvent.Int < 1 || m_leader < 1)
            return;
        var skill = FindInBook(clipEvent.Int)
            ?? (int.TryParse(clipEvent.Text, CultureInfo.InvariantCulture, out var other) ? FindInBook(other) : null);
        if (skill is { _shake: >= 1f })
            Executor?.OnShakeNow(skill._shake, this, skill._sid);
    }

    internal BattleSequenceSkillInfo? FindInBook(int sid) =>
        m_InitiativenessManager.GetSkillsMapContainsKey(sid == SkillBeingCast ? IdOfSkillBeingCast() : sid);

    /// <summary>
    /// Returns the id of the skill being cast; 0 if none. The skill book has it, except for unit types that do not record their casts
    /// there: then it is <c>m_curSkillId</c>.
    /// </summary>
    private int IdOfSkillBeingCast() =>
        m_InitiativenessManager.GetSkillIDCur() is var recorded && recorded == 0 && iActionSkilling ? m_curSkillId : recorded;
}
