using System.Numerics;

namespace Engine;

public readonly record struct UiVertex(Vector2 Position, Vector2 Uv, uint Rgba);

/// <summary>
/// A range of triangles in the draw list with the same texture and clip rectangle, which is in screen pixels. Without a texture they have
/// plain colours. A range with a <paramref name="Model"/> has no triangles: the window draws the model instead, see
/// <see cref="UiModelView"/>.
/// </summary>
public readonly record struct UiDrawRange(
    Texture? Texture, int FirstIndex, int IndexCount, (float X, float Y, float Width, float Height)? Clip, SceneObject? Model = null);

/// <summary>
/// The complete interface as triangles, back to front, in screen pixels from the upper left. The interface fills it, the window draws it,
/// and tests read it.
/// </summary>
public sealed class UiDrawList
{
    public List<UiVertex> Vertices { get; } = [];

    public List<int> Indices { get; } = [];

    public List<UiDrawRange> Ranges { get; } = [];

    internal List<GlyphQuad> DeferredGlyphs { get; } = [];

    public void Clear()
    {
        Vertices.Clear();
        Indices.Clear();
        Ranges.Clear();
    }
}
