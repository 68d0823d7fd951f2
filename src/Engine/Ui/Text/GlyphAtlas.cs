using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Identifies a rasterized glyph. Size, shift and outline are in quarters of a pixel.</summary>
internal readonly record struct GlyphKey(FontFace Face, int Glyph, int Size, int Shift, int Outline);

/// <summary>
/// A glyph in the atlas. Left and top are relative to its origin on the baseline. The texture is null if the glyph has no visible pixels.
/// </summary>
internal readonly record struct AtlasGlyph(Texture? Texture, int X, int Y, int Left, int Top, int Width, int Height);

/// <summary>Rasterizes glyphs on first use, in their size on the screen, and caches them in shared textures.</summary>
internal sealed class GlyphAtlas
{
    private const int PageSize = 1024;
    private const int MaxPages = 8;
    private const int Padding = 1;
    private const uint TransparentWhite = 0x00ffffff;

    private readonly Dictionary<GlyphKey, AtlasGlyph> glyphs = [];
    private readonly List<Texture> pages = [];
    private int x;
    private int y;
    private int rowHeight;

    public AtlasGlyph Get(GlyphKey key)
    {
        if (glyphs.TryGetValue(key, out var known))
            return known;
        var image = key.Face.Rasterize(key.Glyph, key.Size / 4f, key.Shift / 4f, key.Outline / 4f);
        return glyphs[key] = image.Coverage is null ? default : Store(image);
    }

    /// <summary>
    /// Removes all cached glyphs if they take too many textures. Only call it between frames, as the draw list refers to the textures.
    /// </summary>
    public void ClearWhenFull()
    {
        if (pages.Count <= MaxPages)
            return;
        foreach (var page in pages)
            page.IsDestroyed = true;
        pages.Clear();
        glyphs.Clear();
    }

    private AtlasGlyph Store(GlyphImage image)
    {
        if (x + image.Width + Padding > PageSize)
        {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        if (pages.Count == 0 || y + image.Height + Padding > PageSize)
            AddPage();
        if (image.Width > PageSize || image.Height > PageSize)
            return default;
        var page = pages[^1];
        for (var row = 0; row < image.Height; row++)
            for (var column = 0; column < image.Width; column++)
                page.Pixels[((y + row) * PageSize + x + column) * 4 + 3] = image.Coverage[row * image.Width + column];
        page.MarkChanged();
        var stored = new AtlasGlyph(page, x, y, image.Left, image.Top, image.Width, image.Height);
        x += image.Width + Padding;
        rowHeight = Math.Max(rowHeight, image.Height + Padding);
        return stored;
    }

    private void AddPage()
    {
        var pixels = new byte[PageSize * PageSize * 4];
        MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()).Fill(TransparentWhite);
        pages.Add(new Texture(PageSize, PageSize, pixels) { Name = $"letters {pages.Count}" });
        x = 0;
        y = 0;
        rowHeight = 0;
    }
}
