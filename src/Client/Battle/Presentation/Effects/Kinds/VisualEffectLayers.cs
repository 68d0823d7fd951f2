namespace GameHost;

/// <summary>Layers for effects.</summary>
public static class VisualEffectLayers
{
    public const int Plain = 0;

    /// <summary>Layer for effects of models outside of battles.</summary>
    public const int Models = 14;

    /// <summary>
    /// Layer for highlighted effects: hits on high-ranking leaders, and parts that the template of a skill's effect selects.
    /// </summary>
    public const int Prominent = 31;
}
