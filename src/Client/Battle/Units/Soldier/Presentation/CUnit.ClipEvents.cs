using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>What his clips call by name. The number of the event says for which skill.</summary>
public partial class CUnit
{
    /// <summary>Many kinds share a clip, so its event may leave it to the soldier which skill he is casting.</summary>
    private const int SkillBeingCast = 1;

    private const string KillingBlow = "FX_Buff_Kill";
    private const int NoBind = -1;
    private const int RestartPlay = 2;

    /// <summary>A skill that is not in his book means the addition to his common attack.</summary>
    public void OnSkillName(AnimationEvent sent)
    {
        if (sent.Int < 1 || (FindInBook(sent.Int) ?? m_InitiativenessManager.GetCommonSkill_Addition()) is not { } skill)
            return;
        SetSkillName(skill, sent.Float);
        if (skill._isShowCommonSkillEffect == 1)
            m_EffectManager?.RefershStateEffect(KillingBlow, NoBind, RestartPlay, nSkip: false);
    }

    public void SetSkillName(BattleSequenceSkillInfo? skillInfo, float delay)
    {
        if (skillInfo is { _isShowName: not 0, _name: { } name } && !m_skipStatus)
            uiPanelManager?.ShowSkillName(name, delay);
    }

    /// <summary>Only a leader shakes the screen. The event's text may name a second skill, for when he lacks the first.</summary>
    public virtual void OnShakeCallBack(AnimationEvent sent)
    {
        if (sent.Int < 1 || m_leader < 1)
            return;
        var skill = FindInBook(sent.Int)
            ?? (int.TryParse(sent.Text, CultureInfo.InvariantCulture, out var other) ? FindInBook(other) : null);
        if (skill is { _shake: >= 1f })
            Executor?.OnShakeNow(skill._shake, this, skill._sid);
    }

    internal BattleSequenceSkillInfo? FindInBook(int sid) =>
        m_InitiativenessManager.GetSkillsMapContainsKey(sid == SkillBeingCast ? SidBeingCast() : sid);

    /// <summary>Not every kind notes its casts in its book.</summary>
    private int SidBeingCast() =>
        m_InitiativenessManager.GetSkillIDCur() is var noted && noted == 0 && iActionSkilling ? m_curSkillId : noted;
}
