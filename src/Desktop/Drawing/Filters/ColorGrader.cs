using Engine;

namespace Desktop;

/// <summary>Recolours a rendered image by a colour look-up table.</summary>
internal sealed class ColorGrader : IDisposable
{
    private readonly GpuResourceCache<Texture, GpuTexture> tables = new(GpuTexture.ForInterface);
    private readonly PostProcessPass pass = new("lookup");

    // Kept from Begin: the game may have changed its look-up table by the time End is called.
    private Texture? table;
    private float blend;
    private uint destination;

    /// <summary>
    /// Returns the framebuffer to draw the next image into. <see cref="End"/> recolours the image and writes it to the target. Without a
    /// look-up table, the image is drawn into the target itself.
    /// </summary>
    public uint Begin(ColorLookupEffect? effect, uint target)
    {
        table = effect?.Table;
        blend = effect?.Blend ?? 0f;
        destination = target;
        return table is null ? target : pass.Target;
    }

    /// <summary>
    /// Recolours the image that was drawn since <see cref="Begin"/>, and writes it to the target given there. Does nothing without a
    /// look-up table.
    /// </summary>
    public void End()
    {
        if (table is null)
            return;
        pass.Shader.Use();
        pass.Shader.SetTexture("table", 1, tables.Get(table).Id);
        pass.Shader.Set("blend", Math.Min(blend, 1f));
        pass.DrawTo(destination);
    }

    public void Dispose()
    {
        pass.Dispose();
        tables.Dispose();
    }
}
