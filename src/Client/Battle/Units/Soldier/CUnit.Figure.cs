/*
 * Holds the root of the model and three flags for the looks of stone, ice and gold. The flags can
 * be read from outside but set only within this class, and SetPause consults the first two when it
 * chooses the animator's speed.
 */
using Engine;

namespace GameHost;

/// <summary>His figure: its size, whether it is seen and moves, and its looks of stone, ice and gold.</summary>
public partial class CUnit
{
    /// <summary>The root of his model.</summary>
    public SceneObject? ModeBip { get; private set; }

    /// <summary>
    /// While this is true, SetPause leaves the animator at speed 0 even when it ends a pause.
    /// </summary>
    public bool IsPetrifaction { get; private set; }

    /// <summary>
    /// Holds the animator at speed 0 in SetPause, just as stone does.
    /// </summary>
    public bool IsFrozen { get; private set; }

    /// <summary>
    /// SetPause does not read this one, so gold alone does not stop the animator there.
    /// </summary>
    public bool IsGoldStone { get; private set; }

    public void SetUnitModeScale(float nScale) => throw new NotImplementedException();

    public virtual void SetSkinnedMeshRenderer(bool value) => throw new NotImplementedException();

    public virtual void SetAnimatorPause() => throw new NotImplementedException();

    public virtual void SetAnimatorResume() => throw new NotImplementedException();

    public void ShowPetrifactionMaterial() => throw new NotImplementedException();

    public void HidePetrifactionMaterial() => throw new NotImplementedException();

    public void ShowFrozenMaterial() => throw new NotImplementedException();

    public void HideFrozenMaterial() => throw new NotImplementedException();

    public void ShowGoldStoneMaterial() => throw new NotImplementedException();

    public void HideGoldStoneMaterial() => throw new NotImplementedException();
}
