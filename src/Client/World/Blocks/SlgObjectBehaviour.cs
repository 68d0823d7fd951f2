using Engine;

namespace GameHost;

/// <summary>Marks an object on a block that is hidden when scripts clear its square of the ground.</summary>
public sealed class SlgObjectBehaviour : Component
{
    public bool bCanHidden = true;
}
