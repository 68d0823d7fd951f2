using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Binds a health bar to a soldier or building: that of its model, or a new bar.</summary>
public sealed partial class UIPanelManager
{
    private const float DefaultScale = 0.7f;

    /// <summary>
    /// Page of the controller "Ctrl_Cool" that shows the enemy's health bar. OwnPage shows the player's, BuildingPage that of a building.
    /// </summary>
    private const int EnemyPage = 0, OwnPage = 1, BuildingPage = 2;

    /// <summary>
    /// Page of the controller "Ctrl_isBoss" with the health bar of an ordinary soldier. LeaderPage is for leaders, BossPage for bosses.
    /// </summary>
    private const int OrdinaryPage = 0, LeaderPage = 1, BossPage = 2;

    /// <summary>Page of the controller "Ctrl_Type" that marks a boss on its health bar. The pages before it show the army types.</summary>
    private const int BossType = 6;

    public void SetHpSliderComponnet(string name, CUnit? nUnit)
    {
        if (nUnit.Exists())
            Bind(hpBar ?? UnitHpBar.FindOrCreate(nUnit.Owner), nUnit);
    }

    public void SetHpSliderComponnet(HpSliderPanel nHpSliderPanel, CUnit? nUnit)
    {
        if (nUnit.Exists())
            Bind(nHpSliderPanel.HpBar, nUnit);
    }

    public void SetHpSliderComponnet(string name, CBuilding? nBuilding)
    {
        if (nBuilding.Exists())
            Bind(hpBar ?? UnitHpBar.FindOrCreate(nBuilding.Owner), nBuilding);
    }

    /// <summary>Binds the bar to a building. With <paramref name="isBuild"/> it has a neutral colour instead of that of a camp.</summary>
    public void SetHpSliderComponnet(HpSliderPanel nHpSliderPanel, CBuilding? nBuilding, bool isBuild)
    {
        if (!nBuilding.Exists())
            return;
        Bind(nHpSliderPanel.HpBar, nBuilding);
        if (isBuild)
            hpBar?.CampController?.SelectedIndex = BuildingPage;
        if (nHpSliderPanel.mHpHight != 0f)
            SetHeight(nHpSliderPanel.mHpHight);
        if (nHpSliderPanel.mHpScale != 0f)
            hpBar?.Object.LocalScale = new Vector3(nHpSliderPanel.mHpScale);
    }

    private static int PageOf(int camp) => camp == (int)Camp.Self ? OwnPage : EnemyPage;

    private void Bind(UnitHpBar? hpBar, CBuilding building)
    {
        (this.hpBar, this.building) = (hpBar, building);
        hpBar?.CampController?.SelectedIndex = PageOf(building.mCamp);
        ShowUiPanel(false);
    }

    /// <summary>
    /// Binds a bar to a unit. Sets every property, because a reused model may have belonged to a leader or to the other camp.
    /// </summary>
    private void Bind(UnitHpBar? hpBar, CUnit unit)
    {
        this.hpBar = hpBar;
        this.unit = unit;
        hidesAfterDelay = unit.m_leader == 0;
        if (hpBar is null)
            return;
        SetHeight(unit.m_hpHeight);
        hpBar.Object.LocalScale = new Vector3(hidesAfterDelay ? DefaultScale : 1f);
        hpBar.Caption?.Visible = false;
        hpBar.CampController?.SelectedIndex = PageOf(unit.m_camp);

        var bar = unit.m_camp == (int)Camp.Self ? hpBar.SelfBar : hpBar.OtherBar;
        var isBoss = unit.Attributes.GetBossTroop() || unit.m_Troop is { BossTroop: true };
        var rank = hidesAfterDelay ? OrdinaryPage : isBoss ? BossPage : LeaderPage;
        hpBar.Rank?.SelectedIndex = rank;
        bar?.Controller("Ctrl_isBoss")?.SelectedIndex = rank;
        bar?.Controller("Ctrl_Type")?.SelectedIndex = isBoss ? BossType : unit.m_numbering;
        if (hidesAfterDelay)
        {
            HideUiPanel(0f);
            return;
        }
        ShowUiPanel(false);
        if (bar?.Child("icon") is { } icon && hpBar.Object.Get<WorldUiPanel>() is { } panel)
            FieldTexts.Active.KeepNamesClearOf(panel, icon);
    }
}
