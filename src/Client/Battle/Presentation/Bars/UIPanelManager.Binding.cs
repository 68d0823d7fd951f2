using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Gives a soldier or a building its bar: the one that its model brings along, or a new one.</summary>
public sealed partial class UIPanelManager
{
    private const float DefaultScale = 0.7f;

    /// <summary>The pages of "Ctrl_Cool".</summary>
    private const int EnemyPage = 0, OwnPage = 1, BuildingPage = 2;

    /// <summary>The pages of "Ctrl_isBoss".</summary>
    private const int OrdinaryPage = 0, LeaderPage = 1, BossPage = 2;

    /// <summary>The page of "Ctrl_Type" that follows those of the kinds of army.</summary>
    private const int BossType = 6;

    public void SetHpSliderComponnet(string name, CUnit? nUnit)
    {
        if (nUnit.Exists())
            Bind(components ?? HpBarComponents.FindOrCreate(nUnit.Owner), nUnit);
    }

    public void SetHpSliderComponnet(HpSliderPanel nHpSliderPanel, CUnit? nUnit)
    {
        if (nUnit.Exists())
            Bind(nHpSliderPanel.Parts, nUnit);
    }

    public void SetHpSliderComponnet(string name, CBuilding? nBuilding)
    {
        if (nBuilding.Exists())
            Bind(components ?? HpBarComponents.FindOrCreate(nBuilding.Owner), nBuilding);
    }

    /// <summary>With <paramref name="isBuild"/> the bar has the colour of no camp.</summary>
    public void SetHpSliderComponnet(HpSliderPanel nHpSliderPanel, CBuilding? nBuilding, bool isBuild)
    {
        if (!nBuilding.Exists())
            return;
        Bind(nHpSliderPanel.Parts, nBuilding);
        if (isBuild)
            components?.Side?.SelectedIndex = BuildingPage;
        if (nHpSliderPanel.mHpHight != 0f)
            Lift(nHpSliderPanel.mHpHight);
        if (nHpSliderPanel.mHpScale != 0f)
            components?.Object.LocalScale = new Vector3(nHpSliderPanel.mHpScale);
    }

    private static int PageOf(int camp) => camp == (int)Camp.Self ? OwnPage : EnemyPage;

    private void Bind(HpBarComponents? found, CBuilding building)
    {
        (components, this.building) = (found, building);
        components?.Side?.SelectedIndex = PageOf(building.mCamp);
        ShowUiPanel(false);
    }

    /// <summary>A model that is used again may have been a leader before, or on the other side: everything is set anew.</summary>
    private void Bind(HpBarComponents? found, CUnit unit)
    {
        (components, this.unit, hidesAfterDelay) = (found, unit, unit.m_leader == 0);
        if (components is null)
            return;
        Lift(unit.m_hpHeight);
        components.Object.LocalScale = new Vector3(hidesAfterDelay ? DefaultScale : 1f);
        components.Caption?.Visible = false;
        components.Side?.SelectedIndex = PageOf(unit.m_camp);

        var bar = unit.m_camp == (int)Camp.Self ? components.SelfBar : components.OtherBar;
        var isBoss = unit.Attributes.GetBossTroop() || unit.m_Troop is { BossTroop: true };
        var rank = hidesAfterDelay ? OrdinaryPage : isBoss ? BossPage : LeaderPage;
        components.Rank?.SelectedIndex = rank;
        bar?.Controller("Ctrl_isBoss")?.SelectedIndex = rank;
        bar?.Controller("Ctrl_Type")?.SelectedIndex = isBoss ? BossType : unit.m_numbering;
        if (hidesAfterDelay)
            HideUiPanel(0f);
        else
            ShowUiPanel(false);
    }
}
