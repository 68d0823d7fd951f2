using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Runs the bar of one soldier or building. A leader's is always there; an ordinary soldier's comes when he is hit, and goes when he
/// has been left alone for a while.
/// </summary>
public sealed partial class UIPanelManager : Component
{
    /// <summary>Seconds for which an ordinary soldier's bar stays after the last change.</summary>
    private const float ShowHpTime = 3f;

    /// <summary>A caption that is to stay so many seconds stays until the next one.</summary>
    private const float UnlimitedSeconds = 9999f;

    private HpBarComponents? components;
    private CUnit? unit;
    private CBuilding? building;
    private float showHpTimeCur;

    /// <summary>Seconds until the last numbers of a hidden bar have had their time; 0 when nothing is due.</summary>
    private float switchOffIn;

    /// <summary>Seconds until the caption goes; none while it stays or is gone.</summary>
    private float? captionLeft;

    /// <summary>The bar is that of an ordinary soldier.</summary>
    private bool hidesAfterDelay;

    private bool IsUp => components?.Group?.Visible == true;

    /// <summary><paramref name="ratio"/> is in percent.</summary>
    public void UpdateUiPanel(float ratio, int nLeader, bool nSkip)
    {
        if (!nSkip)
            components?.SetPercent(ratio);
    }

    public void ShowUiPanel(bool nSkip)
    {
        if (nSkip || components is null)
            return;
        switchOffIn = 0f;
        components.Group?.Visible = true;
        components.Object.Active = true;
        UpdateHealth();
    }

    /// <summary>The bar goes at once; numbers that are rising have <paramref name="delayTime"/> seconds more.</summary>
    public void HideUiPanel(float delayTime)
    {
        switchOffIn = delayTime;
        components?.Group?.Visible = false;
        if (delayTime <= 0f)
            components?.Object.Active = false;
    }

    /// <summary>
    /// Shows what one hit has done. <paramref name="nShowNum"/> is 0 for no number, 1 for an ordinary one and 2 for a commander's; with
    /// <paramref name="nShowHpBar"/> the hit brings up a bar that was hidden, which a critical one always does.
    /// </summary>
    public void UpdateFightInfoSummary(in BaseUnitInfoStruct info, int nShowNum, int nShowHpBar, bool nSkip)
    {
        if (nSkip || components is null)
            return;
        if (info.b_crit)
            components.Crit?.Play();
        var wakes = hidesAfterDelay && info.b_hp != 0 && (info.b_crit || nShowHpBar >= 1);
        if (wakes || info.b_crit)
            showHpTimeCur = 0f;
        if (wakes && !IsUp)
            ShowUiPanel(false);
        if (info.b_miss)
            components.Miss?.Play();
        else if (info.b_hp != 0 && nShowNum != 0)
            ShowNumber(components, nShowNum, info.b_hp);
    }

    public void ShowSkillName(string? name, float delay)
    {
        components?.ShowCaption(name ?? "");
        captionLeft = delay < UnlimitedSeconds ? delay : null;
    }

    protected override void OnFrame()
    {
        FieldTexts.Active.Arrange();
        if ((captionLeft -= Time.Delta) <= 0f)
            HideSkillName();
        if (components is not { Object.Active: true })
            return;
        if (switchOffIn > 0f && (switchOffIn -= Time.Delta) <= 0f)
            HideUiPanel(0f);
        if (!IsUp)
            return;
        if (hidesAfterDelay && (showHpTimeCur += Time.Delta) >= ShowHpTime)
            HideUiPanel(0f);
        UpdateHealth();
    }

    private void ShowNumber(HpBarComponents components, int set, int change)
    {
        var troop = hidesAfterDelay ? unit?.m_Troop : null;
        if (troop is not null && MergedDamageNumbers.Active.Add(troop, components, set, change))
            return;
        if (components.ShowNumber(set, change) is { } slot && troop is not null)
            MergedDamageNumbers.Active.Begin(troop, components, set, slot);
    }

    private void UpdateHealth()
    {
        if (unit.Exists())
            components?.SetPercent(Percent(unit.CurHp, unit.MaxHp));
        else if (building.Exists())
            components?.SetPercent(Percent(building.GetCurShowHp(), building.GetMaxHp()));

        static float Percent(float part, float whole) => whole > 0f ? part / whole * 100f : 0f;
    }

    private void HideSkillName()
    {
        captionLeft = null;
        components?.HideCaption();
    }

    private void Lift(float height) => components?.Object.LocalPosition = Vector3.UnitY * height;
}
