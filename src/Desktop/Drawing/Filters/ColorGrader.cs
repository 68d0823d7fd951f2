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
    /// Returns the framebuffer to draw into, so that <see cref="End"/> writes the graded image to <paramref name="target"/>.
    /// </summary>
    public uint Begin(ColorLookup? lookup, uint target)
    {
        (table, blend, destination) = (lookup?.Table, lookup?.Blend ?? 0f, target);
        return table is null ? target : pass.Target;
    }

    /// <summary>Writes the graded image to the target that <see cref="Begin"/> was given.</summary>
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
