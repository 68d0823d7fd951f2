using System.Numerics;

namespace Engine;

/// <summary>
/// Drawing functions for interface objects. Coordinates are those of the object being drawn;
/// the result is a list of triangles in screen pixels.
/// </summary>
public sealed class UiPainter
{
    private readonly UiDrawList list;
    private readonly GlyphAtlas glyphAtlas;
    private readonly float alignedScale;
    private bool defersGlyphs;

    /// <summary>Creates a painter that draws interface objects into a list of triangles.</summary>
    /// <param name="list">Receives the triangles.</param>
    /// <param name="glyphAtlas">Source of the glyphs.</param>
    /// <param name="alignedScale">Screen pixels per interface unit for objects that are not scaled themselves.</param>
    internal UiPainter(UiDrawList list, GlyphAtlas glyphAtlas, float alignedScale)
    {
        this.list = list;
        this.glyphAtlas = glyphAtlas;
        this.alignedScale = alignedScale;
    }

    /// <summary>
    /// Colour with which the colours of everything drawn are multiplied: the combined colours of the current object and its parents.
    /// </summary>
    public Color Tint { get; private set; } = Color.White;

    /// <summary>Area in screen pixels to which drawing is limited; null for the whole screen.</summary>
    internal (float X, float Y, float Width, float Height)? Clip { get; set; }

    /// <summary>Converts coordinates of the object that is being drawn to screen pixels.</summary>
    internal Matrix3x2 Matrix { get; private set; } = Matrix3x2.Identity;

    /// <summary>Size in screen pixels of one unit in the coordinates of the object that is being drawn.</summary>
    public float Scale => MathF.Sqrt(MathF.Abs(Matrix.GetDeterminant()));

    /// <summary>
    /// Scale for rasterizing glyphs that move or are in the 3D scene: the current scale, rounded up to a power of √2. They are drawn a
    /// little smaller then, but the atlas does not need them in every size.
    /// </summary>
    private float CoarseScale => MathF.Pow(2f, MathF.Ceiling(MathF.Log2(Scale) * 2f) / 2f);

    /// <summary>
    /// Whether the object that is being drawn is neither rotated nor scaled. Its glyphs are then aligned to whole pixels, to be sharp.
    /// </summary>
    private bool IsPixelAligned =>
        MathF.Abs(Matrix.M12) + MathF.Abs(Matrix.M21) + MathF.Abs(Matrix.M11 - alignedScale) + MathF.Abs(Matrix.M22 - alignedScale)
        < 1e-3f * alignedScale;

    public void Rectangle(float x, float y, float width, float height, Color color) =>
        Quad(null, x, y, width, height, 0f, 0f, 1f, 1f, color);

    /// <summary>
    /// Draws an image, stretched to a rectangle. The borders that <see cref="UiSprite.Slices"/> defines keep their width.
    /// </summary>
    public void Image(UiSprite image, float x, float y, float width, float height, Color color)
    {
        var (left, top, right, bottom) = image.Slices;
        if (left + right + top + bottom == 0f)
        {
            ImagePart(image, x, y, width, height, 0f, 0f, image.Width, image.Height, color);
            return;
        }
        var narrow = Math.Min(1f, width / Math.Max(1f, left + right));
        var flat = Math.Min(1f, height / Math.Max(1f, top + bottom));
        ReadOnlySpan<float> toX = [x, x + left * narrow, x + width - right * narrow, x + width];
        ReadOnlySpan<float> toY = [y, y + top * flat, y + height - bottom * flat, y + height];
        ReadOnlySpan<float> fromX = [0f, left, image.Width - right, image.Width];
        ReadOnlySpan<float> fromY = [0f, top, image.Height - bottom, image.Height];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (toX[column + 1] > toX[column] && toY[row + 1] > toY[row])
                    ImagePart(
                        image, toX[column], toY[row], toX[column + 1] - toX[column], toY[row + 1] - toY[row],
                        fromX[column], fromY[row], fromX[column + 1], fromY[row + 1], color);
    }

    /// <summary>
    /// Draws a glyph of a font at a point on the text's baseline. If the object is not scaled or rotated, the glyph is rasterized for its
    /// exact position and aligned to whole pixels, so that it is sharp. Otherwise its size is rounded to the <see cref="CoarseScale"/>.
    /// </summary>
    internal void Glyph(FontFace face, int glyph, Vector2 baselinePoint, float size, float outline, Color color)
    {
        var isAligned = IsPixelAligned && !defersGlyphs;
        var scale = isAligned ? alignedScale : CoarseScale;
        var pixels = size * scale;
        var position = isAligned ? Vector2.Transform(baselinePoint, Matrix) : default;
        var shift = (int)((position.X - MathF.Floor(position.X)) * 4f);
        var atlasGlyph = glyphAtlas.Get(new GlyphKey(face, glyph, (int)(pixels * 4f), shift, (int)MathF.Round(outline * scale * 4f)));
        if (atlasGlyph.Texture is not { } page)
            return;
        var corner = new Vector2(atlasGlyph.Left, atlasGlyph.Top);
        var uvStart = new Vector2(atlasGlyph.X, atlasGlyph.Y) / page.Width;
        var extent = new Vector2(atlasGlyph.Width, atlasGlyph.Height);
        var uvEnd = uvStart + extent / page.Width;
        if (!isAligned)
        {
            corner = baselinePoint + corner / scale;
            Write(new GlyphQuad(page, corner, extent / scale, uvStart, uvEnd, Tint * color, Matrix, Clip));
            return;
        }
        corner += new Vector2(MathF.Floor(position.X), MathF.Round(position.Y));
        Write(new GlyphQuad(page, corner, extent, uvStart, uvEnd, Tint * color, Matrix3x2.Identity, Clip));
    }

    /// <summary>
    /// From now on collects glyphs instead of drawing them, until <see cref="DrawDeferredGlyphs"/>. Hundreds of panels then share a few
    /// draw ranges, instead of needing separate ones for images and glyphs.
    /// </summary>
    internal void DeferGlyphs() => defersGlyphs = true;

    internal void DrawDeferredGlyphs()
    {
        defersGlyphs = false;
        foreach (var quad in list.DeferredGlyphs)
            Write(quad);
        list.DeferredGlyphs.Clear();
    }

    /// <summary>Draws a model of the scene at this point of the draw order, see <see cref="UiModelView"/>.</summary>
    internal void Model(SceneObject model) => list.Ranges.Add(new UiDrawRange(null, list.Indices.Count, 0, Clip, model));

    internal void Quad(
        Texture? texture, float x, float y, float width, float height, float uStart, float vStart, float uEnd, float vEnd, Color color)
    {
        var rgba = (Tint * color).ToRgba();
        var first = BeginQuads(texture, 6);
        Add(x, y, uStart, vStart);
        Add(x + width, y, uEnd, vStart);
        Add(x + width, y + height, uEnd, vEnd);
        Add(x, y + height, uStart, vEnd);
        AddQuadIndices(first);

        void Add(float atX, float atY, float u, float v) =>
            list.Vertices.Add(new UiVertex(Vector2.Transform(new Vector2(atX, atY), Matrix), new Vector2(u, v), rgba));
    }

    /// <summary>Fills a convex polygon with an antialiased edge, one screen pixel wide.</summary>
    internal void ConvexPolygon(ReadOnlySpan<Vector2> outline, Color color)
    {
        var (full, none) = ((Tint * color).ToRgba(), (Tint * color with { A = 0f }).ToRgba());
        var count = outline.Length;
        var first = BeginQuads(null, (count - 2) * 3 + count * 6);
        var middle = Vector2.Zero;
        foreach (var point in outline)
            middle += point / count;
        var soft = 0.5f / Math.Max(Scale, 1e-3f);
        foreach (var point in outline)
        {
            var outwards = Vector2.Normalize(point - middle) * soft;
            list.Vertices.Add(new UiVertex(Vector2.Transform(point - outwards, Matrix), Vector2.Zero, full));
            list.Vertices.Add(new UiVertex(Vector2.Transform(point + outwards, Matrix), Vector2.Zero, none));
        }
        for (var i = 2; i < count; i++)
            AddTriangle(first, first + (i - 1) * 2, first + i * 2);
        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % count * 2;
            AddTriangle(first + i * 2, first + i * 2 + 1, first + next);
            AddTriangle(first + next, first + i * 2 + 1, first + next + 1);
        }
    }

    /// <summary>
    /// Switches to the coordinates and colour of a child object before it is drawn. Returns the previous state, which <see cref="Leave"/>
    /// restores afterwards.
    /// </summary>
    internal (Matrix3x2 Matrix, Color Tint) Enter(Matrix3x2 placement, Color tint)
    {
        var before = (Matrix, Tint);
        Matrix = placement * Matrix;
        Tint *= tint;
        return before;
    }

    internal void Leave((Matrix3x2 Matrix, Color Tint) before) => (Matrix, Tint) = before;

    /// <summary>
    /// Whether any part of a rectangle of this size is on the screen. The rectangle begins at the
    /// upper left corner of the object that is being drawn, which is assumed to be hardly rotated.
    /// </summary>
    internal bool IsOnScreen(float width, float height)
    {
        var (low, high) = Corners(width, height);
        return high is { X: > 0f, Y: > 0f } && low.X < Screen.Width && low.Y < Screen.Height;
    }

    /// <summary>
    /// Limits drawing to a rectangle at the upper left corner of the object that is being drawn,
    /// in addition to the current <see cref="Clip"/>.
    /// </summary>
    internal void ClipTo(float width, float height)
    {
        var (low, high) = Corners(width, height);
        if (Clip is { } outer)
        {
            low = Vector2.Max(low, new Vector2(outer.X, outer.Y));
            high = Vector2.Min(high, new Vector2(outer.X + outer.Width, outer.Y + outer.Height));
        }
        high = Vector2.Max(low, high);
        Clip = (low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private void Write(in GlyphQuad quad)
    {
        if (defersGlyphs)
        {
            list.DeferredGlyphs.Add(quad);
            return;
        }
        var before = (Matrix, Tint, Clip);
        Matrix = quad.Matrix;
        Tint = Color.White;
        Clip = quad.Clip;
        var at = quad.Corner;
        var size = quad.Size;
        var from = quad.UvStart;
        var to = quad.UvEnd;
        Quad(quad.Page, at.X, at.Y, size.X, size.Y, from.X, from.Y, to.X, to.Y, quad.Color);
        (Matrix, Tint, Clip) = before;
    }

    private (Vector2 Low, Vector2 High) Corners(float width, float height)
    {
        var (a, b) = (Vector2.Transform(Vector2.Zero, Matrix), Vector2.Transform(new Vector2(width, height), Matrix));
        return (Vector2.Min(a, b), Vector2.Max(a, b));
    }

    private void ImagePart(
        UiSprite image, float x, float y, float width, float height, float left, float top, float right, float bottom, Color color)
    {
        var (wide, high) = (image.Texture.Width, image.Texture.Height);
        Quad(
            image.Texture, x, y, width, height,
            (image.X + left) / wide, (image.Y + top) / high, (image.X + right) / wide, (image.Y + bottom) / high, color);
    }

    /// <summary>
    /// Prepares the draw list for more triangles with this texture: extends its last range by a number of indices, or starts a new range if
    /// the texture or clip area differs. Returns the index of the next vertex.
    /// </summary>
    private int BeginQuads(Texture? texture, int indices)
    {
        var last = list.Ranges.Count - 1;
        if (last >= 0 && list.Ranges[last] is { Model: null } range && range.Texture == texture && range.Clip == Clip)
            list.Ranges[last] = range with { IndexCount = range.IndexCount + indices };
        else
            list.Ranges.Add(new UiDrawRange(texture, list.Indices.Count, indices, Clip));
        return list.Vertices.Count;
    }

    private void AddQuadIndices(int first)
    {
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    private void AddTriangle(int a, int b, int c)
    {
        list.Indices.Add(a);
        list.Indices.Add(b);
        list.Indices.Add(c);
    }
}
