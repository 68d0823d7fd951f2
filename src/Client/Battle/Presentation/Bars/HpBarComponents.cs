using System.Globalization;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// The bar over a soldier or a building, with its numbers and its caption: the parts of "Model/Other/HpSlider", found once.
/// </summary>
public sealed class HpBarComponents
{
    private const string InstanceName = ModesName.HpSlider_Name + CommonString.Clone_Name;
    private const int SlotsInSet = 3;

    /// <summary>The numbers of the soldiers' skills, and the greater ones of the commanders'.</summary>
    private readonly DamageNumberSlot[][] numbers;

    private readonly UiTransition? captionShow, captionHide;
    private readonly FloatingText? captionText;

    private HpBarComponents(UiPanel panel, UiComponent root)
    {
        (Object, panel.FacesCamera) = (panel.Owner, true);
        OtherBar = root.Child<UiProgressBar>("Slider_Hp_other");
        PublicBar = root.Child<UiProgressBar>("Slider_Hp_Public");
        SelfBar = root.Child<UiProgressBar>("Slider_Hp_self");
        (Group, Caption, Side) = (root.Child("Group_hp"), root.Child("title"), root.Controller("Ctrl_Cool"));
        (captionShow, captionHide) = (root.Transition("Tran_Skill_Show"), root.Transition("Tran_Skill_Hide"));
        (Miss, Crit) = (root.Transition("Tran_miss"), root.Transition("Tran_crit"));
        numbers = [Slots("Wind_Wave_", "damage_", "Tran_Add_"), Slots("Wind_god_", "damage_god_", "Tran_god_add_")];
        Rank = root.Controller("Ctrl_isBoss");
        Caption?.Order = 1;
        if (Caption is UiText caption)
            captionText = new FloatingText(panel, caption);

        DamageNumberSlot[] Slots(string location, string damage, string heal) =>
        [
            .. from i in Enumerable.Range(1, SlotsInSet)
               let slot = root.Child<UiComponent>(location + i)
               where slot is not null
               select new DamageNumberSlot(panel, slot, root.Transition(damage + i), root.Transition(heal + i)),
        ];
    }

    /// <summary>The object that carries the panel; all of it is hidden while that is inactive.</summary>
    public SceneObject Object { get; }

    public UiProgressBar? OtherBar { get; }

    public UiProgressBar? PublicBar { get; }

    public UiProgressBar? SelfBar { get; }

    /// <summary>The three bars together.</summary>
    public UiObject? Group { get; }

    /// <summary>Its page says which of the bars is seen.</summary>
    public UiController? Side { get; }

    /// <summary>Lets the package show less over ordinary soldiers than over leaders.</summary>
    public UiController? Rank { get; }

    public UiObject? Caption { get; }

    public UiTransition? Miss { get; }

    public UiTransition? Crit { get; }

    /// <summary>The bar below <paramref name="owner"/>, which gets one if it has none. Null when the resources have no whole bar.</summary>
    public static HpBarComponents? FindOrCreate(SceneObject owner)
    {
        var bar = owner.Child(InstanceName) ?? ResourceLoad.LoadPrefab(ModesName.HpSlider_Path);
        bar?.Parent = owner;
        return bar?.Get<UiPanel>() is { Content: { } root } panel ? new HpBarComponents(panel, root) : null;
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
    /// Lets a change of health rise in the first free slot of <paramref name="set"/> 1 or 2, or in its first when none is free. Null when
    /// there is no such set.
    /// </summary>
    internal DamageNumberSlot? ShowNumber(int set, int change)
    {
        if (set < 1 || set > numbers.Length || numbers[set - 1] is not [var first, ..] slots)
            return null;
        var slot = Array.Find(slots, static slot => slot.IsFree) ?? first;
        slot.Show(change);
        return slot;
    }
}
