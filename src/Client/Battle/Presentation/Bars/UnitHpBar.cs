using System.Globalization;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Health bar above a soldier or building, with its numbers and caption. Created from the template "Model/Other/HpSlider".
/// </summary>
public sealed class UnitHpBar
{
    private const string InstanceName = ModesName.HpSlider_Name + CommonString.Clone_Name;
    private const int LabelsInSet = 3;

    /// <summary>
    /// Labels for the damage and healing numbers above the soldier. The first set is for soldiers' skills, the second for commanders'
    /// skills, whose numbers are larger.
    /// </summary>
    private readonly DamageNumberLabel[][] numbers;

    private readonly UiTransition? captionShow, captionHide;
    private readonly FloatingText? captionText;

    private UnitHpBar(WorldUiPanel panel, UiComponent root)
    {
        (Object, panel.FacesCamera) = (panel.Owner, true);
        OtherBar = root.Child<UiProgressBar>("Slider_Hp_other");
        PublicBar = root.Child<UiProgressBar>("Slider_Hp_Public");
        SelfBar = root.Child<UiProgressBar>("Slider_Hp_self");
        BarGroup = root.Child("Group_hp");
        Caption = root.Child("title");
        CampController = root.Controller("Ctrl_Cool");
        (captionShow, captionHide) = (root.Transition("Tran_Skill_Show"), root.Transition("Tran_Skill_Hide"));
        (Miss, Crit) = (root.Transition("Tran_miss"), root.Transition("Tran_crit"));
        numbers = [CreateLabels("Wind_Wave_", "damage_", "Tran_Add_"), CreateLabels("Wind_god_", "damage_god_", "Tran_god_add_")];
        Rank = root.Controller("Ctrl_isBoss");
        Caption?.Order = 1;
        if (Caption is UiText caption)
            captionText = new FloatingText(panel, caption) { AvoidsIcons = true };

        DamageNumberLabel[] CreateLabels(string namePrefix, string damage, string heal) =>
        [
            .. from i in Enumerable.Range(1, LabelsInSet)
               let component = root.Child<UiComponent>(namePrefix + i)
               where component is not null
               select new DamageNumberLabel(panel, component, root.Transition(damage + i), root.Transition(heal + i)),
        ];
    }

    /// <summary>Object with the panel. While it is inactive, the bar and all numbers are hidden.</summary>
    public SceneObject Object { get; }

    public UiProgressBar? OtherBar { get; }

    public UiProgressBar? PublicBar { get; }

    public UiProgressBar? SelfBar { get; }

    /// <summary>Element that contains the three health bars: the player's, the enemy's and that of buildings.</summary>
    public UiObject? BarGroup { get; }

    /// <summary>
    /// Controller whose page selects which of the three health bars is visible: the player's, the enemy's or that of buildings.
    /// </summary>
    public UiPageController? CampController { get; }

    /// <summary>Selects the look for the soldier's rank: the bars of ordinary soldiers can show less than those of leaders.</summary>
    public UiPageController? Rank { get; }

    public UiObject? Caption { get; }

    public UiTransition? Miss { get; }

    public UiTransition? Crit { get; }

    /// <summary>
    /// Returns the health bar that is a child of <paramref name="owner"/>, and creates it if there is none. Null when its template is
    /// missing or incomplete.
    /// </summary>
    public static UnitHpBar? FindOrCreate(SceneObject owner)
    {
        var bar = owner.Child(InstanceName) ?? ResourceLoad.LoadPrefab(ModesName.HpSlider_Path);
        bar?.Parent = owner;
        return bar?.Get<WorldUiPanel>() is { Content: { } root } panel ? new UnitHpBar(panel, root) : null;
    }

    public void SetPercent(float percent)
    {
        if (SelfBar?.Value == percent)
            return;
        OtherBar?.Value = percent;
        PublicBar?.Value = percent;
        SelfBar?.Value = percent;
    }

    public void ShowCaption(string words)
    {
        Caption?.Text = words;
        Caption?.Visible = true;
        captionShow?.Play();
        if (captionText is not null)
            FieldTexts.Active.Add(captionText);
    }

    public void HideCaption()
    {
        captionHide?.Play();
        if (captionText is not null)
            FieldTexts.Active.Remove(captionText);
    }

    /// <summary>
    /// Shows a damage or healing number above the soldier, and returns the label that shows it: a free one, or the first when all are in
    /// use. Set 1 is for soldiers' skills, 2 for commanders' skills; null when the set does not exist.
    /// </summary>
    internal DamageNumberLabel? ShowNumber(int set, int change)
    {
        if (set < 1 || set > numbers.Length || numbers[set - 1] is not [var first, ..] labels)
            return null;
        var label = Array.Find(labels, static label => label.IsFree) ?? first;
        label.Show(change, CampController?.SelectedIndex ?? 0);
        return label;
    }
}
