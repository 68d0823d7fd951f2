namespace Engine;

/// <summary>Replaces the colours that the camera on its object draws, for example with grey ones after a lost battle.</summary>
public sealed class ColorLookup : Component
{
    /// <summary>
    /// The lookup table, n × n pixels wide and n high: n squares from no blue to full blue, in each of which red increases to the right and
    /// green downwards.
    /// </summary>
    public Texture? Table { get; set; }

    /// <summary>Strength of the effect, from 0 (original colours) to 1 (colours of the table).</summary>
    public float Blend { get; set; }

    /// <summary>The lookup on a camera's object, or null if it has no effect.</summary>
    public static ColorLookup? GetActive(Component? camera) =>
        camera?.Owner.Get<ColorLookup>() is { IsRunning: true, Table: not null, Blend: > 0f } found ? found : null;
}
