using Engine;

namespace GameHost;

/// <summary>On the template of a node: how large the rings around its foot are.</summary>
public sealed class CopyObjectBehaviour : Component
{
    /// <summary>The circle that it stands on.</summary>
    public float footCircleScale = 0.3f;

    /// <summary>The ring that fills before the army opens it.</summary>
    public float footProScale = 1f;
}
