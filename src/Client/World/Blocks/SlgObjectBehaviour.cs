using Engine;

namespace GameHost;

/// <summary>Marks a thing on a block that gives way when the scripts need its square of the ground for something else.</summary>
public sealed class SlgObjectBehaviour : Component
{
    public bool bCanHidden = true;
}
