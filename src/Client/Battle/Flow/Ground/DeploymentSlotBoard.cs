using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>State of the player's deployment slots: the troop on each slot, its selection and its look.</summary>
public sealed class DeploymentSlotBoard
{
    // Looks of a deployment slot: plain, selected, occupied, free, or targeted by a drag.
    // The number N of a look selects the material "Textures/embattleFrame_N".
    private const int Plain = 0;
    private const int Selected = 1;
    private const int Occupied = 2;
    private const int Free = 3;
    private const int Targeted = 4;

    private const string NoFrame = DeploymentSlots.EmbattleFrame_Null;

    private readonly SceneObject? holder;
    private readonly Dictionary<string, bool> selection = [];
    private readonly Dictionary<string, int> looks = [];
    private readonly Dictionary<int, Material?> materials = [];
    private SceneObject? effect;

    /// <summary>Creates the twelve slots of the player, all of them empty.</summary>
    /// <param name="holder">Parent of the objects that draw the deployment slots. Without it nothing is drawn.</param>
    public DeploymentSlotBoard(SceneObject? holder)
    {
        this.holder = holder;
        Clear();
    }

    /// <summary>Id of the troop on each deployment slot, by the slot's name; 0 for none.</summary>
    public Dictionary<string, uint> Troops { get; } = [];

    /// <summary>Removes all troops, selections and looks.</summary>
    public void Clear()
    {
        foreach (var name in Enumerable.Range(1, DeploymentSlots.Count).Select(DeploymentSlots.NameOf))
            (Troops[name], selection[name]) = (0, false);
        DrawAll(Plain);
    }

    /// <summary>
    /// Returns the name of the deployment slot on which the troop with this id stands, or for id 0 that of the first free slot.
    /// <see cref="DeploymentSlots.EmbattleFrame_Null"/> if there is none.
    /// </summary>
    public string FindSlotName(uint tid) => Troops.FirstOrDefault(slot => slot.Value == tid && slot.Key != NoFrame).Key ?? NoFrame;

    /// <summary>
    /// Gives all deployment slots the same look, for example <see cref="Plain"/>.
    /// Returns false if the scene has no objects that draw the slots.
    /// </summary>
    public bool DrawAll(int look)
    {
        foreach (var name in Troops.Keys)
            SetLook(name, look);
        return holder is not null;
    }

    /// <summary>
    /// Selects or deselects a deployment slot. While any slot is selected, the others show whether they are occupied. Returns false if the
    /// scene has no objects that draw the slots.
    /// </summary>
    public bool Select(string name, bool isSelected)
    {
        if (holder is null)
            return false;
        selection[name] = isSelected;
        var isChoosing = selection.Any(slot => slot.Value && slot.Key != NoFrame);
        foreach (var (slot, selected) in selection)
            SetLook(slot, selected ? Selected : isChoosing && Troops.GetValueOrDefault(slot) != 0 ? Occupied : Free);
        return true;
    }

    /// <summary>
    /// Temporarily draws a deployment slot as selected, or as the target of the player's drag. With both flags false, it gets its previous
    /// look back.
    /// </summary>
    public void Highlight(string name, bool isSelected, bool isTargeted) =>
        ApplyLook(name, isTargeted ? Targeted : isSelected ? Selected : looks.GetValueOrDefault(name, Plain));

    /// <summary>Plays the visual effect for placing a troop on a deployment slot. All slots share one effect object.</summary>
    public void PlayEffectOn(string name)
    {
        if (holder?.Child(name) is not { } slot)
            return;
        effect ??= ResourceLoad.LoadPrefab("Animation/effect/FX_embattle");
        effect?.Parent = slot;
        effect?.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        effect?.Get<ParticleSystem>()?.Play();
    }

    /// <summary>Destroys the effect object. Must be called before this board is replaced.</summary>
    public void RemoveEffect() => Game.Current.Objects.Destroy(effect);

    private void SetLook(string name, int look)
    {
        looks[name] = look;
        ApplyLook(name, look);
    }

    private void ApplyLook(string name, int look)
    {
        if (holder?.Child(name)?.Get<Renderer>() is not { } renderer)
            return;
        if (!materials.TryGetValue(look, out var material))
            materials[look] = material = ResourceLoad.LoadResourceWithBinding<Material>(holder, $"Textures/embattleFrame_{look}");
        renderer.SharedMaterial = material ?? renderer.SharedMaterial;
    }
}
