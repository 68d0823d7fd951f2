using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Controls the health bar of a soldier or building. A leader's bar is always visible. That of an ordinary soldier appears when it is hit,
/// and disappears some time after the last hit.
/// </summary>
public sealed partial class UIPanelManager : Component
{
    /// <summary>Seconds for which the health bar of an ordinary soldier stays visible after the last hit.</summary>
    private const float ShowHpTime = 3f;

    /// <summary>Captions with at least this duration, in seconds, stay until the next caption.</summary>
    private const float UnlimitedSeconds = 9999f;

    private UnitHpBar? hpBar;
    private CUnit? unit;
    private CBuilding? building;
    private float showHpTimeCur;

    /// <summary>
    /// Seconds until the object of a hidden health bar is deactivated; 0 if that is not pending. The delay gives the last damage numbers
    /// time to end.
    /// </summary>
    private float secondsToDeactivation;

    /// <summary>
    /// Seconds until the caption at the health bar disappears. Null if there is no caption, or if it stays until the next one.
    /// </summary>
    private float? captionSecondsLeft;

    /// <summary>Whether the health bar disappears some time after the last hit. True for ordinary soldiers, false for leaders.</summary>
    private bool hidesAfterDelay;

    private bool IsBarVisible => hpBar?.BarGroup?.Visible == true;

    /// <summary>Sets the health that the bar shows; <paramref name="ratio"/> is in percent.</summary>
    public void UpdateUiPanel(float ratio, int nLeader, bool nSkip)
    {
        if (!nSkip)
            hpBar?.SetPercent(ratio);
    }

    public void ShowUiPanel(bool nSkip)
    {
        if (nSkip || hpBar is null)
            return;
        secondsToDeactivation = 0f;
        hpBar.BarGroup?.Visible = true;
        hpBar.Object.Active = true;
        UpdateHealth();
    }

    /// <summary>Hides the bar immediately. Its numbers stay for <paramref name="delayTime"/> seconds.</summary>
    public void HideUiPanel(float delayTime)
    {
        secondsToDeactivation = delayTime;
        hpBar?.BarGroup?.Visible = false;
        if (delayTime <= 0f)
            hpBar?.Object.Active = false;
    }

    /// <summary>
    /// Shows the result of a hit. <paramref name="nShowNum"/> is 0 for no number, 1 for that of a soldier's skill and 2 for that of a
    /// commander's. With <paramref name="nShowHpBar"/> above 0 the hit shows a hidden bar; a critical hit always does.
    /// </summary>
    public void UpdateFightInfoSummary(in BaseUnitInfoStruct info, int nShowNum, int nShowHpBar, bool nSkip)
    {
        if (nSkip || hpBar is null)
            return;
        if (info.b_crit)
            hpBar.Crit?.Play();
        var wakes = hidesAfterDelay && info.b_hp != 0 && (info.b_crit || nShowHpBar >= 1);
        if (wakes || info.b_crit)
            showHpTimeCur = 0f;
        if (wakes && !IsBarVisible)
            ShowUiPanel(false);
        if (info.b_miss)
            hpBar.Miss?.Play();
        else if (info.b_hp != 0 && nShowNum != 0)
            ShowNumber(hpBar, nShowNum, info.b_hp);
    }

    public void ShowSkillName(string? name, float delay)
    {
        hpBar?.ShowCaption(name ?? "");
        captionSecondsLeft = delay < UnlimitedSeconds ? delay : null;
    }

    protected override void OnFrame()
    {
        if ((captionSecondsLeft -= Time.Delta) <= 0f)
            HideSkillName();
        if (hpBar is not { Object.Active: true })
            return;
        if (secondsToDeactivation > 0f && (secondsToDeactivation -= Time.Delta) <= 0f)
            HideUiPanel(0f);
        if (!IsBarVisible)
            return;
        if (hidesAfterDelay && (showHpTimeCur += Time.Delta) >= ShowHpTime)
            HideUiPanel(0f);
        UpdateHealth();
    }

    /// <summary>The texts are arranged late, because a soldier can be displayed beside its true position.</summary>
    protected override void OnLateFrame() => FieldTexts.Active.Arrange();

    private void ShowNumber(UnitHpBar bar, int set, int change)
    {
        var troop = hidesAfterDelay ? unit?.m_Troop : null;
        if (troop is not null && TroopDamageNumberMerger.Active.Add(troop, bar, set, change))
            return;
        if (bar.ShowNumber(set, change) is { } label && troop is not null)
            TroopDamageNumberMerger.Active.Register(troop, bar, set, label);
    }

    private void UpdateHealth()
    {
        if (unit.Exists())
            hpBar?.SetPercent(Percent(unit.CurHp, unit.MaxHp));
        else if (building.Exists())
            hpBar?.SetPercent(Percent(building.GetCurShowHp(), building.GetMaxHp()));

        static float Percent(float part, float whole) => whole > 0f ? part / whole * 100f : 0f;
    }

    private void HideSkillName()
    {
        captionSecondsLeft = null;
        hpBar?.HideCaption();
    }

    private void SetHeight(float height) => hpBar?.Object.LocalPosition = Vector3.UnitY * height;
}
