namespace GameHost;

public static class EffectSceneLayerIds
{
    public const int Plain = 0;

    /// <summary>Scene layer for the effects of models that are shown outside of battles.</summary>
    public const int Models = 14;

    /// <summary>
    /// Scene layer for highlighted effects: hits on high-ranking leaders, and parts that the template of a skill's effect selects.
    /// </summary>
    public const int Prominent = 31;
}
