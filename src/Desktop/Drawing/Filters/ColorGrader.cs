using Engine;

namespace Desktop;

/// <summary>Draws a picture in the colours that a look-up gives it.</summary>
internal sealed class ColorGrader : IDisposable
{
    private readonly CardStore<Texture, CardTexture> tables = new(CardTexture.ForInterface);
    private readonly PictureFilter filter = new("lookup");

    /// <summary>What to draw into, so that it ends in <paramref name="target"/>.</summary>
    public uint Begin(ColorLookup? lookup, uint target) => lookup is null ? target : filter.Target;

    public void End(ColorLookup? lookup, uint target)
    {
        if (lookup?.Table is not { } table)
            return;
        filter.Shader.Use();
        filter.Shader.SetTexture("table", 1, tables.Get(table).Id);
        filter.Shader.Set("blend", Math.Min(lookup.Blend, 1f));
        filter.ShowIn(target);
    }

    public void Dispose()
    {
        filter.Dispose();
        tables.Dispose();
    }
}
