/*
 * Keeps a soldier's body, its animation speed and three overlay skins in step with one another.
 * FindFigureParts looks up the parts on the owner and has to run before SetUpFigure, which clears
 * the skins and shows the body. The Show methods give a skin the body's present visibility, and
 * SetSkinnedMeshRenderer passes later changes on to the skins, so an active skin disappears and
 * returns with the body.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The soldier's figure: its scale, visibility and animation, and its skins of stone, ice and gold.</summary>
public partial class CUnit
{
    private ModelRenderer? figure;
    private FigureStatusSkin stone, ice, gold;

    /// <summary>The root of the model.</summary>
    public SceneObject? ModeBip { get; private set; }

    public bool IsPetrifaction => stone.IsActive;

    public bool IsFrozen => ice.IsActive;

    /// <summary>
    /// A missing renderer counts as unseen: a skin shown then becomes active but stays invisible.
    /// </summary>
    private bool IsSeen => figure is { Enabled: true };

    /// <summary>Scales the model, relative to its original scale.</summary>
    public void SetUnitModeScale(float nScale) =>
        ModeBip?.LocalScale = nScale * (figure?.Model?.Nodes.FirstOrDefault(n => n.Name == EffectName.Bip)?.Rest.Scale ?? Vector3.One);

    public void SetSkinnedMeshRenderer(bool value)
    {
        figure?.Enabled = value;
        stone.SetFigureVisible(value);
        ice.SetFigureVisible(value);
        gold.SetFigureVisible(value);
    }

    /// <summary>
    /// While m_Pause is set, neither this method nor SetAnimatorResume touches the speed, so a
    /// status that starts or ends during the pause does not override it.
    /// </summary>
    public void SetAnimatorPause()
    {
        if (!m_Pause)
            m_StatusManager.SetAnimatorSpeed(0f);
    }

    public void SetAnimatorResume()
    {
        if (!m_Pause)
            m_StatusManager.SetAnimatorSpeed(m_Speed_Action);
    }

    public void ShowPetrifactionMaterial() => Show(ref stone, BFLogic.Petrifaction);

    public void HidePetrifactionMaterial() => stone.Hide();

    public void ShowFrozenMaterial() => Show(ref ice, BFLogic.Frozen);

    public void HideFrozenMaterial() => ice.Hide();

    public void ShowGoldStoneMaterial() => Show(ref gold, BFLogic.GoldStone);

    public void HideGoldStoneMaterial() => gold.Hide();

    private void Show(ref FigureStatusSkin skin, SceneObject? sample) =>
        skin.Show(Owner.Child(EffectName.Particle_View), sample, IsSeen);

    private void HideSkins()
    {
        stone.Hide();
        ice.Hide();
        gold.Hide();
        SetAnimatorResume();
    }

    private void FindFigureParts()
    {
        figure = Owner.Get<ModelRenderer>();
        capsule = Owner.Get<CapsuleCollider>();
        ModeBip = Owner.Child(EffectName.Bip);
        sounds = Owner.Get<UnitSoundManager>();
        mUnitMaterialsControllers = [.. Owner.GetInSubtree<UnitMaterialsController>()];
    }

    private void SetUpFigure()
    {
        Owner.Get<CorpConfigBehaviour>()?.SetShowType(CorpConfigBehaviour.CorpType.Battle);
        // The skins are cleared first, so that showing the body cannot bring back one left active
        // from before.
        HideSkins();
        SetSkinnedMeshRenderer(true);
    }
}
