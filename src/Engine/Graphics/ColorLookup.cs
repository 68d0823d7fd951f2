namespace Engine;

/// <summary>Gives what the camera on its object sees other colours: the grey of a lost battle, for example.</summary>
public sealed class ColorLookup : Component
{
    /// <summary>
    /// The new colour for every old one, n × n wide and n high: n squares from no blue to full blue, in each of which red grows to the
    /// right and green downwards.
    /// </summary>
    public Texture? Table { get; set; }

    /// <summary>0 leaves the colours as they are, 1 takes those of the table.</summary>
    public float Blend { get; set; }

    /// <summary>The look-up beside a camera, if it changes anything.</summary>
    public static ColorLookup? FindFor(Component? camera) =>
        camera?.Owner.Get<ColorLookup>() is { IsRunning: true, Table: not null, Blend: > 0f } found ? found : null;
}
