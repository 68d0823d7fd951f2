using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>The player's frames while he deploys: which troop stands on which, which are selected, and what each looks like.</summary>
public sealed class DeploymentFrameTable
{
    // Each look is the material "Textures/embattleFrame_" with its number.
    private const int Plain = 0;
    private const int Selected = 1;
    private const int Occupied = 2;
    private const int Free = 3;
    private const int Targeted = 4;

    private const string NoFrame = DeploymentFrames.EmbattleFrame_Null;

    private readonly SceneObject? holder;
    private readonly Dictionary<string, bool> selection = [];
    private readonly Dictionary<string, int> looks = [];
    private readonly Dictionary<int, Material?> materials = [];
    private SceneObject? effect;

    /// <param name="holder">Holds the frames; without it nothing is drawn.</param>
    public DeploymentFrameTable(SceneObject? holder)
    {
        this.holder = holder;
        Clear();
    }

    /// <summary>The troop on each frame, by the frame's name; 0: none.</summary>
    public Dictionary<string, uint> Troops { get; } = [];

    /// <summary>Makes all frames free, unselected and plain.</summary>
    public void Clear()
    {
        foreach (var name in Enumerable.Range(1, DeploymentFrames.Count).Select(DeploymentFrames.NameOf))
            (Troops[name], selection[name]) = (0, false);
        DrawAll(Plain);
    }

    /// <summary>The first frame with this troop, or with 0 the first free one; the name of no frame when there is none.</summary>
    public string FrameOf(uint tid) => Troops.FirstOrDefault(frame => frame.Value == tid && frame.Key != NoFrame).Key ?? NoFrame;

    public bool DrawAll(int look)
    {
        foreach (var name in Troops.Keys)
            SetLook(name, look);
        return holder is not null;
    }

    /// <summary>While a frame is selected, the others show whether they are taken.</summary>
    public bool Select(string name, bool isSelected)
    {
        if (holder is null)
            return false;
        selection[name] = isSelected;
        var isChoosing = selection.Any(frame => frame.Value && frame.Key != NoFrame);
        foreach (var (frame, selected) in selection)
            SetLook(frame, selected ? Selected : isChoosing && Troops.GetValueOrDefault(frame) != 0 ? Occupied : Free);
        return true;
    }

    /// <summary>Gives a frame a look in passing, or with neither flag the one it had before.</summary>
    public void Highlight(string name, bool isSelected, bool isAimed) =>
        ApplyLook(name, isAimed ? Targeted : isSelected ? Selected : looks.GetValueOrDefault(name, Plain));

    /// <summary>There is one effect for all frames.</summary>
    public void PlayEffectOn(string name)
    {
        if (holder?.Child(name) is not { } frame)
            return;
        effect ??= ResourceLoad.LoadPrefab("Animation/effect/FX_embattle");
        effect?.Parent = frame;
        effect?.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        effect?.Get<ParticleSystem>()?.Play();
    }

    /// <summary>Before another table takes its place.</summary>
    public void RemoveEffect() => Game.Current.Objects.Destroy(effect);

    private void SetLook(string name, int look)
    {
        looks[name] = look;
        ApplyLook(name, look);
    }

    private void ApplyLook(string name, int look)
    {
        if (holder?.Child(name)?.Get<Renderer>() is not { } frame)
            return;
        if (!materials.TryGetValue(look, out var material))
            materials[look] = material = ResourceLoad.LoadResourceWithBinding<Material>(holder, $"Textures/embattleFrame_{look}");
        frame.SharedMaterial = material ?? frame.SharedMaterial;
    }
}
