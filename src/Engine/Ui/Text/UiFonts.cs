namespace Engine;

/// <summary>The fonts of the interface, by family name.</summary>
public sealed class UiFonts
{
    private readonly Dictionary<string, Font> families = [];

    /// <summary>Name of the font or family for texts with an unknown family.</summary>
    public string DefaultName { get; set; } = "";

    internal GlyphAtlas Atlas { get; } = new();

    /// <summary>Increases with each change, so that texts update their layout.</summary>
    internal int Version { get; private set; }

    public void Clear()
    {
        families.Clear();
        Version++;
    }

    public void Register(Font font, string family)
    {
        families[family] = font;
        Version++;
    }

    /// <summary>The font of a family, else the default font, else any font. Null if there are no fonts.</summary>
    internal Font? Find(string family)
    {
        if (families.TryGetValue(family, out var font) || families.TryGetValue(DefaultName, out font))
            return font;
        foreach (var (_, other) in families)
            if (font is null || other.Name == DefaultName)
                font = other;
        return font;
    }
}
