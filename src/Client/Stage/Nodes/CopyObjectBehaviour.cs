using Engine;

namespace GameHost;

/// <summary>Part of a node's template: sizes of the rings around its foot.</summary>
public sealed class CopyObjectBehaviour : Component
{
    /// <summary>Scale of the circle that the node stands on.</summary>
    public float footCircleScale = 0.3f;

    /// <summary>Scale of the ring that fills before the army takes the node's gift.</summary>
    public float footProScale = 1f;
}
