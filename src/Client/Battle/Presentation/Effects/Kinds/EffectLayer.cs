namespace GameHost;

/// <summary>The layers on which effects are drawn.</summary>
public static class EffectLayer
{
    public const int Plain = 0;

    /// <summary>What the clips of a model call up outside the battle.</summary>
    public const int OfModels = 14;

    /// <summary>What stands out: the hits on great leaders, and the parts of a skill's effect that its template names.</summary>
    public const int Prominent = 31;
}
