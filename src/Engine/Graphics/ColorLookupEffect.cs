namespace Engine;

/// <summary>Replaces the colours that the camera on its object draws, for example with grey ones after a lost battle.</summary>
public sealed class ColorLookupEffect : Component
{
    /// <summary>
    /// The colour lookup table, an image of n squares in a row, each n × n pixels. Blue increases from square to square; within each, red
    /// increases to the right and green downwards.
    /// </summary>
    public Texture? Table { get; set; }

    /// <summary>Strength of the effect, from 0 (original colours) to 1 (colours of the table).</summary>
    public float Blend { get; set; }

    /// <summary>Returns the effect on a camera's object. Null if there is none, or if it currently changes nothing.</summary>
    public static ColorLookupEffect? GetActive(Component? camera) =>
        camera?.Owner.Get<ColorLookupEffect>() is { IsRunning: true, Table: not null, Blend: > 0f } found ? found : null;
}
