using Engine;

namespace Desktop;

/// <summary>Draws a picture in the colours that a look-up gives it.</summary>
internal sealed class ColorGrader : IDisposable
{
    private readonly GpuResourceCache<Texture, GpuTexture> tables = new(GpuTexture.ForInterface);
    private readonly PostProcessPass pass = new("lookup");

    // As they were when the picture was begun: the game may have gone on by the time it is ended.
    private Texture? table;
    private float blend;
    private uint intermediate;

    /// <summary>What to draw into, so that it ends in <paramref name="target"/>.</summary>
    public uint Begin(ColorLookup? lookup, uint target)
    {
        (table, blend, intermediate) = (lookup?.Table, lookup?.Blend ?? 0f, target);
        return table is null ? target : pass.Target;
    }

    public void End()
    {
        if (table is null)
            return;
        pass.Shader.Use();
        pass.Shader.SetTexture("table", 1, tables.Get(table).Id);
        pass.Shader.Set("blend", Math.Min(blend, 1f));
        pass.DrawTo(intermediate);
    }

    public void Dispose()
    {
        pass.Dispose();
        tables.Dispose();
    }
}
