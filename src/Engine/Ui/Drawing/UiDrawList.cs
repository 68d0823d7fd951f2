using System.Numerics;

namespace Engine;

public readonly record struct UiVertex(Vector2 Position, Vector2 Uv, uint Rgba);

/// <summary>
/// Triangles that share a texture and a cut-out. Null texture: plain colour. The cut-out is in screen pixels. A batch with a
/// <paramref name="Model"/> has no triangles: the model is drawn there, see <see cref="UiModelView"/>.
/// </summary>
public readonly record struct UiBatch(
    Texture? Texture, int FirstIndex, int IndexCount, (float X, float Y, float Width, float Height)? Clip, SceneObject? Model = null);

/// <summary>
/// What the interface wants to have drawn, back to front, in screen pixels from the upper left. The toolkit fills it, the window
/// draws it and tests read it.
/// </summary>
public sealed class UiDrawList
{
    public List<UiVertex> Vertices { get; } = [];

    public List<int> Indices { get; } = [];

    public List<UiBatch> Batches { get; } = [];

    internal List<PlacedAtlasGlyph> DeferredGlyphs { get; } = [];

    public void Clear()
    {
        Vertices.Clear();
        Indices.Clear();
        Batches.Clear();
    }
}
