using Engine;

namespace Desktop;

/// <summary>Draws a picture in the colours that a look-up gives it.</summary>
internal sealed class ColorGrader : IDisposable
{
    private readonly CardStore<Texture, CardTexture> tables = new(CardTexture.ForInterface);
    private readonly PictureFilter filter = new("lookup");

    // As they were when the picture was begun: the game may have gone on by the time it is ended.
    private Texture? table;
    private float blend;
    private uint into;

    /// <summary>What to draw into, so that it ends in <paramref name="target"/>.</summary>
    public uint Begin(ColorLookup? lookup, uint target)
    {
        (table, blend, into) = (lookup?.Table, lookup?.Blend ?? 0f, target);
        return table is null ? target : filter.Target;
    }

    public void End()
    {
        if (table is null)
            return;
        filter.Shader.Use();
        filter.Shader.SetTexture("table", 1, tables.Get(table).Id);
        filter.Shader.Set("blend", Math.Min(blend, 1f));
        filter.ShowIn(into);
    }

    public void Dispose()
    {
        filter.Dispose();
        tables.Dispose();
    }
}
